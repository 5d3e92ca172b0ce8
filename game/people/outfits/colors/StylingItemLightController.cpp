/*
 * Makes the two parts of a glow, an unlit material and a round light, each as a fresh copy so that
 * the shared assets stay unchanged.
 */
#include "game/people/outfits/colors/StylingItemLightController.h"

#include "engine/assets/Assets.h"
#include "engine/render/Material.h"
#include "engine/scene/Template.h"
#include "game/lights/LightSource.h"

namespace VidorudIvode {

std::shared_ptr<engine::Material> StylingItemLightController::GetAlwaysLitMaterial(const engine::Material& source)
{
    // Setting the flag on the source would light up everything else that uses it.
    std::shared_ptr<engine::Material> material = engine::CopyAsset(source);
    material->SetNumber(engine::Material::kUnlit, 1);
    return material;
}

LightsSystem::LightSource* StylingItemLightController::GetCircleLightSource()
{
    const auto* data =
        engine::Assets::Find<LightsSystem::LightPrefabData>("Scriptable Objects/Lights/LightSourceCircle");
    if (!data || !data->LightPrefab())
        return nullptr;
    // Each call adds another light to the scene, so callers should keep the one they get.
    return engine::Copy(data->LightPrefab()->Root()).GetInChildren<LightsSystem::LightSource>(true);
}

} // namespace VidorudIvode
