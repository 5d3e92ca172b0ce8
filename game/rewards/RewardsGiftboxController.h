/*
 * Declares the gift box component and its saved record, a single id that names the gift until a
 * tap unpacks it.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Ease.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"

#include <string>
#include <vector>

namespace engine {
class ParticleSystem;
}

namespace RewardsStation {

class RewardsContainerSO;

// The toys themselves are not saved, only the id from which they are looked up.
struct GiftboxData {
    std::string RewardContainerId;

    void Fields(engine::FieldVisitor& f)
    {
        // Both names stand for the same member and belong to the saved format, so they must not
        // follow a rename in the code.
        f({"RewardContainerId", "<RewardContainerId>k__BackingField"}, RewardContainerId);
    }
};

/// A box from the gift station. It remembers which gift it holds; at a tap it shrinks away and the toys jump out.
class RewardsGiftboxController final : public engine::Component, public VidorudIvode::SavableComponent<GiftboxData> {
public:
    void AddRewardContainer(const RewardsContainerSO& container);
    const std::string& RewardContainerId() const { return rewardContainerId; }

    GiftboxData State() const override;
    void Restore(const GiftboxData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void OnClick();
    std::vector<const VidorudIvode::ItemDraggable*> FindPackedTemplates() const;
    void UnpackItems();
    void UnpackItem(const VidorudIvode::ItemDraggable& prefab, float y);
    void UnpackBox(int order);
    void SpawnParticles(const engine::ParticleSystem& prefab, int order, engine::Object* parent) const;

    // The corners of the rectangle in which the toys land.
    engine::Ref<engine::Object> spawnPosBotLeft;
    // Its y is a limit that no row reaches; rows start at the lower corner.
    engine::Ref<engine::Object> spawnPosTopRight;
    // Also the delay before the box is destroyed.
    float scaleOutDuration = 0.3f;
    engine::Ease boxScaleOutCurve = engine::Ease::Linear;
    // Also how long a new toy stays blocked.
    float itemScaleInDuration = 0.3f;
    engine::Ease itemScaleInCurve = engine::Ease::Linear;
    // Must be assigned, as must clickHandler and unboxParticles: the code uses them without a null
    // check.
    engine::Ref<VidorudIvode::ItemDraggable> selfItem;
    engine::Ref<VidorudIvode::ClickHandler> clickHandler;
    engine::Ref<engine::ParticleSystem> unboxParticles;
    std::vector<engine::Ref<engine::ParticleSystem>> additionalParticles;

    // Empty until AddRewardContainer or Restore fills it; the first non-empty value outlasts a
    // later Restore.
    std::string rewardContainerId;
};

} // namespace RewardsStation
