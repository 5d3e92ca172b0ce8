#pragma once

#include "engine/scene/Component.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/skeleton/Tracks.h"
#include "engine/time/Routine.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"
#include "game/locations/glam/GlamRobotTypes.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace engine {
class Skeleton;
class SortingGroup;
} // namespace engine

namespace VidorudIvode {

class ActionDiziVediruRobotItemProvide;
class GlamRobotDisplayController;
class GlamRobotHand;
class PlacementBase;
class SavableAvatar;

/// A robot of the glam studio, which restyles the hair or the beard of the adult in its chair. See docs/glam-robots.md.
class DiziVediruRobotController final : public engine::Component {
public:
    GlamRobotType RobotType() const { return glamRobotType; }
    GlamRobotState CurrentGlamRobotState() const { return currentGlamRobotState; }
    SavableAvatar* SittingAvatar() const { return sittingAvatar.Get(); }
    bool IsInputLocked() const { return isAnimationPlaying; }
    bool CanEnableInterface() const { return currentGlamRobotState == GlamRobotState::Idle; }
    /// What the client wore on sitting down.
    const Hairstyle& GetOriginalHairstyleData() const { return originalHairstyleData; }
    /// Of the left hand's spray, else of the right's; null without one.
    ColorPalette* GetCurrentHairsprayColorPalette() const;

    /// Entering the current state again repeats its steps.
    void SetRobotState(GlamRobotState state);
    void HandleButtonClick(bool directionLeft);
    void StartApplyingHairstyle(Hairstyle hairstyle);
    void PlayRefusalAnimation();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    using Hand = GlamRobotHandType;
    using Clip = engine::Tracks::Entry;
    using Sound = SoundSystem::AudioClipName;

    void OnItemsLoaded();
    void OnAvatarPlaced(ItemBase& item);
    void OnAvatarRemoved(ItemBase& item);
    bool TrySeat(ItemBase& item);
    void UpdateScreenColors();
    void ShowFace(bool shown);
    void PlaySound(Sound sound) const;
    Clip Play(std::string_view clip, bool loop = false);
    void SetBusy(bool busy);
    Clip PlayBlocking(std::string_view clip, std::optional<GlamRobotState> nextState = {});

    // Left alone (DiziVediruRobotController.Idle.cpp)
    void PlayIdleAnimations();
    engine::Routine VaryIdle();
    void PlayIdleVariation();
    void StartTiredSequence();
    void EndTiredSequence();
    void CancelTiredSequence();

    // What it is handed (DiziVediruRobotController.Hands.cpp)
    GlamRobotHand& HandOf(Hand hand) const { return hand == Hand::LeftHand ? *leftHand : *rightHand; }
    ActionDiziVediruRobotItemProvide* ToolIn(Hand hand) const;
    bool HoldsSpray(Hand hand) const;
    void SetHandSortingOrder(std::optional<Hand> frontHand);
    void OnHandItemChanged(Hand hand, ItemBase* item);
    void ReactToNextItem();
    void AcceptTool(Hand hand);
    Clip ShakeHead(Hand hand, std::string_view clip);
    void OnThinkingEvent(engine::TrackEntry& clip, const std::string& event);
    void ThrowCardBack(Hand hand, ItemBase& card);
    void Learn(Hand hand, ItemBase& card);
    void InsertCard(Hand hand, ItemBase& card);
    void FinishLearning();

    // Styling (DiziVediruRobotController.Work.cpp)
    void StartWorking();
    void PlayWorkParticles(const SavableAvatar& client) const;
    void FinishWorking(engine::Ref<SavableAvatar> client);
    void TryApplyHairstyle(const Hairstyle& hairstyle);

    engine::Ref<PlacementBase> chairPlacement;
    engine::Ref<engine::Skeleton> skeletonAnimation;
    GlamRobotType glamRobotType = GlamRobotType::Hairstyle;
    engine::Ref<GlamRobotDisplayController> glamRobotDisplayController;
    engine::Ref<GlamRobotHand> leftHand;
    engine::Ref<GlamRobotHand> rightHand;
    engine::Ref<PlacementBase> cardPlacement;
    engine::Ref<engine::SortingGroup> leftHandSortingGroup;
    engine::Ref<engine::SortingGroup> rightHandSortingGroup;

    GlamRobotState currentGlamRobotState = GlamRobotState::None;
    bool isAnimationPlaying = false; // a blocking sequence runs
    bool isRoomRestored = false;     // items that arrive earlier were restored, not handed over by the player
    engine::Ref<SavableAvatar> sittingAvatar;
    Hairstyle originalHairstyleData;
    std::optional<Hairstyle> itemsToApplyDuringWork;
    std::vector<engine::Ref<ActionDiziVediruRobotItemProvide>> toolsInUse;
    std::vector<Hand> unansweredHands; // their items landed during a blocking sequence
    bool isTired = false;
    std::array<std::string_view, 2> lastPlayedAnimations; // idle variations, the newest first
    engine::RoutineId idleVariations = 0;
    int tiredEndTweenId = -1;
};

} // namespace VidorudIvode
