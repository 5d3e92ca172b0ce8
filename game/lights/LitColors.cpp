/*
 * Applies light to three kinds of target. A renderer keeps its colour and light apart, so lighting
 * it never overwrites the unlit colour. A skeleton adds a fixed light for named slots, set again
 * after each rebuild. A camera has only one background colour, so its class remembers the unlit
 * colour and the last lit one, and compares the latter with the background to notice a change made
 * elsewhere.
 */
#include "game/lights/LitColors.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/skeleton/Skeleton.h"

using engine::Color;
using engine::Renderer;
using engine::Skeleton;

namespace LightsSystem {

Color LitColorRenderer::GetOriginalColor() const
{
    const auto* visual = Get<Renderer>();
    return visual ? visual->GetColor() : engine::kWhite;
}

void LitColorRenderer::ChangeColor(Color own)
{
    if (auto* visual = Get<Renderer>())
        visual->SetColor(own);
}

void LitColorRenderer::SetLightInternal(Color tint, float factor)
{
    if (auto* visual = Get<Renderer>())
        visual->SetLight(tint, factor);
}

void LitColorSpine::Fields(engine::FieldVisitor& f)
{
    LitColorRenderer::Fields(f);
    f("slotOverrides", slotOverrides);
}

void LitColorSpine::SlotOverrideData::Fields(engine::FieldVisitor& f)
{
    f("slotName", slotName);
    f("selfGlobalLight", selfGlobalLight);
}

void LitColorSpine::Created()
{
    LitColorRenderer::Created();
    if (auto* skeleton = Get<Skeleton>(); skeleton && !slotOverrides.empty()) {
        skeleton->OnRebuilt.Add(this, &LitColorSpine::LightSlots);
        LightSlots();
    }
}

void LitColorSpine::LightSlots()
{
    auto* skeleton = Get<Skeleton>();
    // A slot is skipped when the skeleton has no data yet or the lookup gives a negative index; a
    // later rebuild tries again.
    for (const SlotOverrideData& slot : slotOverrides)
        if (const int index = skeleton->Data() ? skeleton->Data()->FindSlot(slot.slotName) : -1; index >= 0)
            skeleton->SetSlotLight(index, slot.selfGlobalLight);
}

Color LitColorCamera::GetOriginalColor() const
{
    const auto* camera = Get<engine::Camera>();
    // While shown is empty it differs from every colour, so the first call takes the background as
    // unlit. Later, if white was lit to grey, a background that is still grey gives white, and one
    // that was set to red gives red.
    return camera && shown != camera->background ? camera->background : own;
}

void LitColorCamera::ChangeColor(Color newOwn)
{
    if (auto* camera = Get<engine::Camera>())
        camera->background = newOwn;
    ForceUpdate();
}

void LitColorCamera::SetLightInternal(Color tint, float factor)
{
    if (auto* camera = Get<engine::Camera>()) {
        // Must come before shown and the background are overwritten, because it compares them.
        // Otherwise the lit colour would be taken as unlit and tinted again at each update.
        own = GetOriginalColor();
        // Light changes only red, green and blue; the alpha stays that of the unlit colour.
        shown = Lerp(tint, own, factor).WithAlpha(own.a);
        camera->background = *shown;
    }
}

} // namespace LightsSystem
