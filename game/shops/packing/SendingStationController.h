#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "engine/time/Ease.h"
#include "engine/time/Routine.h"
#include "game/effects/motion/Pulsate.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/shops/packing/PackingPaperDataSO.h"
#include "game/sound/Sounds.h"

#include <vector>

namespace engine {
class SpriteRenderer;
}

namespace VidorudIvode {

class ConveyorController;
class GiftPackingController;
class SendingScreenController;

/// The two looks of the send button.
class SendButtonController final : public engine::Component {
public:
    void SetActiveVisual(bool active);

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::SpriteRenderer> activeVisual;
    engine::Ref<engine::SpriteRenderer> inactiveVisual;
};

/// Carries a gift along its belt and up a mail tube, and writes it into the chosen home.
class SendingStationController final : public engine::Component {
public:
    // For the packing robot.
    bool IsSendingSpotAvailable() const;
    void PlaceGift(ItemDraggable& gift);
    void PrepareSpotForGift() { SetPlacementBlock(true); }
    void OnRobotDropOffAnimationFinish() { SetPlacementBlock(false); }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override { UpdateStatus(); }

private:
    /// The tube of one box size.
    struct SendData {
        PackingPaperDataSO::Size Size = PackingPaperDataSO::Size::Small;
        engine::Ref<engine::Object> Pos; // where the belt stops
        engine::Ref<VidorudIvode::ShakeEffect> ShakeEffect;
        engine::Ref<VidorudIvode::PulsateOnceEffect> PulsateOnceEffect;

        void Fields(engine::FieldVisitor& f);
    };

    const SendData* FindSendData(PackingPaperDataSO::Size size) const;
    ItemDraggable* FindGift() const;
    engine::Object& GiftHolder() const;
    void SetPlacementBlock(bool block);
    void UpdateStatus();
    void OnItemRemoved(ItemBase& item);
    void OnSendButtonClick();

    void DropAllBut(const ItemDraggable* kept);
    void PrepareGift(ItemDraggable& gift);
    engine::Routine Send(engine::Ref<ItemDraggable> gift, SendData tube);
    engine::Routine Pulse(engine::Ref<PulsateOnceEffect> effect);
    void Deliver(ItemDraggable& gift);

    engine::Ref<ConveyorController> conveyorController;
    engine::Ref<PlacementBase> sendingPlacement;
    engine::Ref<ItemsContainer> container; // its items' parent is what the belt moves
    engine::Ref<ClickHandler> sendButtonClickHandler;
    engine::Ref<SendButtonController> sendButtonController;
    std::vector<SendData> sendPositions;
    float flyDuration = 0.6f;
    float flyHeight = 6;
    engine::Vec2 flyItemTargetScale{0.5f, 0.5f};
    engine::Ease flyCurve = engine::Ease::InBack;
    float pulsateDuration = 0.9f;
    float pulsateMinScale = 0.9f;
    float pulsateMaxScale = 1.1f;
    engine::Ref<GiftPackingController> giftPackingController; // optional
    engine::Ref<SendingScreenController> sendingScreen;

    bool sendingInProgress = false;
    bool isBeltRunning = false;
    SoundSystem::LoopingSound conveyorSound;
    engine::Vec3 initialPlacementPos; // of the gift holder; local, because the station's depth is set later
};

} // namespace VidorudIvode
