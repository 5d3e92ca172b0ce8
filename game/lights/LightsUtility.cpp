/*
 * Chooses the lit colour component that suits an object and adds it if there is none yet. An
 * existing one is returned as it is, so setting up the same item again adds no duplicates.
 */
#include "game/lights/LightsUtility.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/skeleton/Skeleton.h"
#include "game/items/AutoSerializerItems.h"
#include "game/lights/LitColors.h"

using VidorudIvode::AutoSerializerItems;

namespace LightsSystem {

LitColorBase* LightsUtility::SetupLitColor(engine::Object& object)
{
    if (auto* lit = object.Get<LitColorBase>())
        return lit;
    // Tested before the renderer, so an object that has both gets the skeleton variant and not the
    // one for plain renderers.
    if (object.Get<engine::Skeleton>())
        return &object.Add<LitColorSpine>();
    return object.Get<engine::Renderer>() ? &SetupLitSpriteRenderer(object) : nullptr;
}

LitColorBase& LightsUtility::SetupLitSpriteRenderer(engine::Object& object)
{
    auto* lit = object.Get<LitColorBase>();
    return lit ? *lit : object.Add<LitColorRenderer>();
}

void LightsUtility::SetupLitItem(const engine::Object& item)
{
    for (const auto& picture : AutoSerializerItems::GetAllComponents<engine::SpriteRenderer>(item))
        SetupLitColor(picture->GetObject());
    for (const auto& skeleton : AutoSerializerItems::GetAllComponents<engine::Skeleton>(item))
        SetupLitColor(skeleton->GetObject());
}

} // namespace LightsSystem
