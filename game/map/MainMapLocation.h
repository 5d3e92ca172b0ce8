/*
 * Describes a tappable building that can also stand as a building site. The click manager reaches
 * it through IMapClickable, and the construction sequence through SetBuildingActive. The fields
 * for the site matter only when enableBuildingAnimation is set.
 */
#pragma once

#include "engine/particles/ParticleSystem.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/time/Ease.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/Forward.h"
#include "game/map/IMapClickable.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class MapRotationController;
class PulseEffect;

/// A building on the town map; tapping it loads its scene. A new one shows as a building site until its construction
/// animation has played.
class MainMapLocation final : public engine::Component, public IMapClickable {
public:
    SceneNames SceneName() const { return sceneToLoad; }
    std::vector<SceneNames> Rooms() const; // of the location
    engine::Sprite* Picture() const;

    int ClickPriority() const override { return 1; }
    // The click manager compares this pointer with the colliders hit, so it must be the one that
    // covers the building.
    engine::Collider* GetCollider() const override { return collider.Get(); }
    bool CanBeClicked() const override;
    void OnClicked() override;
    void OnPressDown() override;
    void OnPressUp() override;

    void SetBuildingInactive();
    // Also the target of the construction request's delegate, so the signature must keep fitting
    // Delegate<bool>.
    void SetBuildingActive(bool useAnim);

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Destroyed() override;

private:
    using Objects = std::vector<engine::Ref<engine::Object>>;

    bool IsPlayerComingFromHere() const;
    void AskForBuilding(MapRotationController& rotation);
    void ShowLook(bool isActive);
    void PopIn();

    SceneNames sceneToLoad{};
    engine::Ref<PulseEffect> pulseEffect;
    engine::Ref<engine::PolygonCollider> collider;

    bool enableBuildingAnimation = false;
    // Holds 1 once built. Buildings that share a key would count as finished together.
    std::string buildingAnimationSaveKey;
    engine::Ref<engine::SpriteRenderer> buildingSprite;
    engine::Ref<engine::Sprite> inactiveSprite;
    engine::Ref<engine::Sprite> activeSprite;
    engine::Ref<engine::Object> inactiveContainer;
    engine::Ref<engine::Object> activeContainer;
    std::vector<engine::Ref<AnimationsController>> buildingAnimationControllers;
    // Matched by index with the controllers above; an empty name skips its controller.
    std::vector<std::string> buildingAnimations;
    engine::Ref<engine::ParticleSystem> buildingDoneParticles;
    engine::Ref<engine::ParticleSystem> buildingDoneExplosionParticles;
    std::vector<engine::Vec2> activeColliderPath;
    std::vector<engine::Vec2> inactiveColliderPath;
    // A factor on the original scale, not a scale of its own.
    float scaleStartSize = 0.5f;
    float scaleAnimationDuration = 0.5f;
    engine::Ease scaleEaseType = engine::Ease::OutBack;
    Objects activeStateObjects;
    Objects inactiveStateObjects;

    // Replaced in Started if the construction animation is enabled.
    engine::Vec3 originalBuildingScale{1, 1, 1};
    // Id of the latest pop-in, kept so that the next one can cancel it.
    int scaleAnimationId = -1;
};

} // namespace VidorudIvode
