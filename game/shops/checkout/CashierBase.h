#pragma once

#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/core/names/AvatarEnums.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"
#include "game/placement/Forward.h"

#include <deque>
#include <memory>
#include <optional>

namespace engine {
class Component;
class SortingGroup;
} // namespace engine

namespace VidorudIvode {

/// What both shop counters share: an avatar who stands behind the counter, a queue of items, and a clip whose
/// events pass one item after the other from the counter through both hands.
///
/// An item is in some container at every moment, so that a save between two steps cannot lose it.
class CashierBase {
public:
    // The steps, in the order of the clip's events. Each does nothing while no item is selected.
    virtual void TakeItemRight();
    virtual void TakeItemLeft();
    virtual void ScanItem() {}
    virtual void DropItemLeft() = 0;

protected:
    static constexpr float SPEED_MULTIPLIER = 0.5f; // pace for each waiting item
    static constexpr float MAX_ANIMATION_TIMESCALE = 1.9f;

    explicit CashierBase(engine::Component& self) : station(self) {}
    virtual ~CashierBase() = default;

    /// Where the player puts what is to be bought.
    virtual ItemsContainer& Counter() const = 0;
    virtual void TakeNextItem() = 0;
    virtual void OnItemPlacedInHand(ItemBase& item) = 0;
    virtual void OnItemRemovedFromHand(ItemBase&) {}
    virtual void OnCashierArrived() {}
    virtual void OnCashierLeaving() {}

    /// Call it in Started. Takes up a restored cashier once the scene's items are loaded.
    void WatchBehindCounter();
    bool IsInHand(const ItemBase& item) const;
    bool IsInLeftHand(const ItemBase& item) const;
    bool IsWaiting(const ItemBase& item) const; // on the counter or in a hand
    void SortHandsAbove(const engine::SortingGroup& group) const;
    void ResetHandSorting() const;

    /// The first queued item that is still waiting, or null. Those before it leave the queue.
    ItemBase* PopWaitingItem();
    /// Selects the item and plays the clip. The pace sets the time scale, unless one is chosen already.
    void StartClip(ItemBase& item, AnimationData& animation, float pace);
    /// Takes the selected item out of the hand, and ends the selection.
    ItemBase& ReleaseSelectedItem();
    /// Ends the selection. An item that is still on the counter keeps its turn.
    void AbandonSelectedItem();

    engine::Ref<ItemsContainer> behindCounterPlacement;

    engine::Ref<AnimationController> cashier;
    engine::Ref<ItemBase> selectedItem;
    std::deque<engine::Ref<ItemBase>> queue;
    std::shared_ptr<engine::TrackEntry> clip;       // while it runs
    std::optional<float> currentAnimationTimescale; // stays for a run of items

private:
    void OnPlacedBehindCounter(ItemBase& item);
    void OnRemovedFromBehindCounter(ItemBase& item);
    void OnClipCompleted(engine::TrackEntry& entry);
    void PassToHand(AnimatedBodyPart hand);
    void LiftPet();

    engine::Component& station;
};

} // namespace VidorudIvode
