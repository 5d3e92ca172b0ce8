#include "game/lights/LightsUtility.h"

#include "engine/skeleton/Skeleton.h"
#include "game/lights/LitColors.h"

namespace LightsSystem {

LitColorBase* LightsUtility::SetupLitColor(engine::Object& object)
{
    if (auto* lit = object.Get<LitColorBase>())
        return lit;
    if (object.Get<engine::Skeleton>())
        return &object.Add<LitColorSpine>();
    return object.Get<engine::Renderer>() ? &object.Add<LitColorRenderer>() : nullptr;
}

} // namespace LightsSystem
