#include "services/base/ServiceSettings.h"

#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"

namespace Kivorra {

namespace {
engine::PerRun<ServiceSettings> none;
}

const ServiceSettings& ServiceSettings::Get()
{
    const auto* settings = dynamic_cast<ServiceSettings*>(engine::Assets::Load("ServiceSettings"));
    return settings ? *settings : *none;
}

void ServiceSettings::Fields(engine::FieldVisitor& f)
{
    f("savedDataErrors", savedDataErrors);
    f("serverTime", serverTime);
    f("privacyPolicy", privacyPolicy);
}

} // namespace Kivorra
