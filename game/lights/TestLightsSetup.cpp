#include "game/lights/TestLightsSetup.h"

#include "engine/scene/Scenes.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/looks/LightController.h"
#include "game/lights/LightSource.h"
#include "game/lights/LightsManager.h"

namespace LightsSystem {

namespace {

template <class T, class Do>
void ForEachInScene(Do what)
{
    for (const engine::Object* root : engine::Scenes::Active().Roots())
        for (T* found : root->GetAllInChildren<T>(true))
            what(*found);
}

} // namespace

void TestLightsSetup::ChangeGlobalLight(float increment)
{
    if (LightsManager* lights = LightsManager::Instance())
        lights->SetGlobalAreaLight(engine::Clamp01(lights->GlobalAreaLight() + increment));
}

void TestLightsSetup::SetLightSourcesEmission(bool active)
{
    ForEachInScene<LightController>([&](LightController& lamp) { lamp.SetLightState(active); });
    ForEachInScene<LightSource>([&](LightSource& source) {
        const int lit = source.ClickStateToActivate(), dark = lit == 1 ? 0 : 1;
        if (auto* states = source.ActivateClickActionState())
            states->SetClickState(active ? lit : dark, true);
    });
}

} // namespace LightsSystem
