#pragma once

#include "game/core/records/SavableComponent.h"
#include "game/locations/hospital/hoses/Tether.h"

#include <string>

namespace VidorudIvode {

struct IVBagData {
    std::string bagID;
    void Fields(engine::FieldVisitor& f) { f("bagID", bagID); }
};

/// The end of an IV line. It remembers the stand that it belongs to.
class IVBagConnector final : public HoseEnd, public SavableComponent<IVBagData> {
public:
    std::string BagID; // empty while unpaired

    IVBagData State() const override;
    void Restore(const IVBagData& record) override;
};

} // namespace VidorudIvode
