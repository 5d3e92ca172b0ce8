#include "game/locations/hospital/hoses/IVBagConnector.h"

#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"

namespace VidorudIvode {

namespace {

struct IVBagData {
    std::string bagID;
    void Fields(engine::FieldVisitor& f) { f("bagID", bagID); }
};

} // namespace

void IVBagConnector::LoadComponentDataFromJSON(const std::string& json)
{
    IVBagData data{BagID};
    if (engine::FromJson(json, data))
        BagID = data.bagID;
}

std::string IVBagConnector::GetComponentDataJSON() const { return engine::ToJson(IVBagData{BagID}); }

} // namespace VidorudIvode
