/*
 * Previews lighting in the active scene and checks that a sprite has a texture. The global light
 * is changed in steps through LightsManager. Lamps are switched in three passes, since a lamp may
 * be driven by a light controller, by the click state of its light source, or by the state switch
 * of an animated item. The texture check is offered as a method through reflection and only writes
 * to the log.
 */
#include "game/lights/TestLightsSetup.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/FindAll.h"
#include "engine/scene/Scenes.h"
#include "game/animation/AnimationsController.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickActionSpineAnimationToggle.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/looks/LightController.h"
#include "game/lights/LightSource.h"
#include "game/lights/LightsManager.h"

namespace LightsSystem {

namespace {

template <class T, class Do>
void ForEachInScene(Do what)
{
    for (T* found : engine::FindAllIn<T>(engine::Scenes::Active(), true))
        what(*found);
}

/// The switch of a draggable item whose light hangs below its animated part; null for any other toggle.
VidorudIvode::ClickActionStateChanger* SwitchOfAnimatedLamp(const VidorudIvode::ClickActionSpineAnimationToggle& toggle)
{
    // The search goes down from the animation to a light source, up to the draggable item that
    // holds it, and down again to that item's switch. A null at one step makes the rest null.
    const auto* animation = toggle.GetAnimationsController();
    const auto* source = animation ? animation->GetInChildren<LightSource>(true) : nullptr;
    const auto* item = source ? source->GetInParents<VidorudIvode::ItemDraggable>() : nullptr;
    return item ? item->GetInChildren<VidorudIvode::ClickActionStateChanger>(true) : nullptr;
}

} // namespace

void TestLightsSetup::ChangeGlobalLight(float increment)
{
    // The sum is clamped to 0 to 1, so 0.9 raised by 0.2 gives 1. Without a manager nothing
    // happens.
    if (LightsManager* lights = LightsManager::Instance())
        lights->SetGlobalAreaLight(engine::Clamp01(lights->GlobalAreaLight() + increment));
}

void TestLightsSetup::SetLightSourcesEmission(bool active)
{
    ForEachInScene<LightController>([&](LightController& lamp) { lamp.SetLightState(active); });
    ForEachInScene<LightSource>([&](LightSource& source) {
        // The source names the state that lights it; the dark one is 0 if that is 1, and otherwise
        // 1. So a lit state of 0 or 2 is turned off by state 1.
        const int lit = source.ClickStateToActivate(), dark = lit == 1 ? 0 : 1;
        if (auto* states = source.ActivateClickActionState())
            states->SetClickState(active ? lit : dark, true);
    });
    // These lamps have no configured lit state: here 1 is on and 0 is off.
    ForEachInScene<VidorudIvode::ClickActionSpineAnimationToggle>([&](const auto& toggle) {
        if (auto* states = SwitchOfAnimatedLamp(toggle))
            states->SetClickState(active ? 1 : 0, true);
    });
}

void TestLitColor::Fields(engine::FieldVisitor& f)
{
    f("sr", sr);
    f.Method("TestTexture", this, &TestLitColor::TestTexture);
}

void TestLitColor::TestTexture()
{
    const engine::Sprite* sprite = sr ? sr->GetSprite() : nullptr;
    // The sprite is null when the renderer is unset or has no sprite; the message then names this
    // component instead.
    if (!sprite || !sprite->SharedTexture())
        return engine::LogError("Sprite '{}' has no texture.", sprite ? sprite->Name() : std::string_view(Name()));
    engine::LogInfo("Sprite '{}' is valid and has a texture of size {}x{}.", sprite->Name(),
                    sprite->GetTexture().Width(), sprite->GetTexture().Height());
}

} // namespace LightsSystem
