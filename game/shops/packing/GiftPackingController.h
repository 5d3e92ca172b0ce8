#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/shops/packing/PackingPaperDataSO.h"
#include "game/sound/Sounds.h"

#include <string>
#include <vector>

namespace engine {
class BoneFollower;
class ParticleSystem;
class TrackEntry;
} // namespace engine

namespace VidorudIvode {

class AnimationsController;
class PlacementPackingPaperRack;
class SendingStationController;

/// The robot that wraps what is dropped on its spot, and carries the gift to the sending station. Its clips
/// time everything: their ends move the sequence on, and their events trigger the steps in between.
class GiftPackingController final : public engine::Component {
public:
    /// Carries over a gift that had to wait for the sending spot.
    void StartDropOffSequenceIfCan();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;

private:
    enum class State { Starting, Idle, Packing, DroppingOff };

    struct DropOffAnimData {
        PackingPaperDataSO::Size Size = PackingPaperDataSO::Size::Small;
        std::string AnimName;

        void Fields(engine::FieldVisitor& f);
    };

    ItemDraggable* FirstItem() const;
    std::string DropOffAnimName(PackingPaperDataSO::Size size) const;
    void SetState(State newState);
    void Play(const std::string& clip, void (GiftPackingController::*then)());
    void OnAnimationEvent(engine::TrackEntry& entry, const std::string& name);

    void Idle();
    void TryStartPacking();
    void PickUpPaper();
    void DestroyPaper();
    void ThrowItem();
    void Pack();
    void FinishPacking();
    const ItemDraggable& ChooseBox(const ItemBase& item) const;
    void PutBoxDown();
    void FinishDropOff();
    void ResetBoxFollower();

    engine::Ref<ItemsContainer> packingItemsContainer;
    engine::Ref<PlacementBase> packingPlacement;
    engine::Ref<engine::Object> throwNonPackableTargetPos;
    engine::Ref<PlacementPackingPaperRack> packingPaperRack;
    engine::Ref<engine::Object> leftHandTransform;
    engine::Ref<engine::ParticleSystem> packingParticles;
    engine::Ref<AnimationsController> animControl;
    engine::Ref<engine::BoneFollower> boxBoneFollower; // on the parent of the spot's items
    std::vector<engine::Ref<ItemDraggable>> giftPrefabs;
    engine::Ref<SendingStationController> sendingStationController;
    std::string startAnim;
    std::string packAnim;
    std::string throwNonPackableAnim;
    std::vector<std::string> idleAnims;
    std::vector<DropOffAnimData> dropOffAnims;
    std::string pickupPaperEvent;
    std::string destroyPaperEvent;
    std::string throwNonPackableEvent;
    std::string pickupBoxEvent;
    std::string dropBoxEvent;

    State state = State::Starting;
    SoundSystem::LoopingSound packingSound;
    engine::Ref<engine::Object> packingPaper; // the sheet in its hand
    engine::Vec3 initialBoxBoneFollowerPos;
};

} // namespace VidorudIvode
