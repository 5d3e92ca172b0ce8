#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "engine/time/Ease.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/Forward.h"

#include <string>

namespace engine {
class SplineContainer;
class Tween;
} // namespace engine

namespace VidorudIvode {

/// The bat: it flies in with a quest's reward, drops it on the floor in view, and flies off.
class HalloweenDeliveryController final : public engine::Component {
public:
    static constexpr auto REWARD_DELIVER_AUDIO_CLIP_NAME = SoundSystem::AudioClipName::SFX_HalloweenRewardDrop;

    /// Makes the reward within the call; the bundle of items must be there. False, and the bat goes, when the name
    /// has no draggable preset.
    bool DeliverReward(const std::string& rewardName);
    bool IsCarrying() const { return static_cast<bool>(spawnedItem); }

    void Fields(engine::FieldVisitor& f) override;

private:
    static const ItemDraggable* FindReward(const std::string& rewardName);
    engine::Vec2 FindDropSpot() const;
    engine::Tween Fly(float from, float to, engine::Ease ease);
    void ShowAt(float place);
    void ReleaseItem();
    void PutItemOnFloor();

    engine::Ref<OrderController> orderController;
    engine::Ref<engine::Object> flyObject;
    engine::Vec2 yDropExtremum; // lowest and highest y of the drop spot
    float flyDuration = 4;
    engine::Ref<engine::SplineContainer> flyPath; // its middle is the drop point
    engine::Ease flyInEasing = engine::Ease::Linear;
    engine::Ease flyOutEasing = engine::Ease::Linear;

    engine::Vec3 originalPos;
    engine::Ref<ItemDraggable> spawnedItem; // until it is released
};

} // namespace VidorudIvode
