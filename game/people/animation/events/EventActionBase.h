#pragma once

#include "engine/core/Delegate.h"
#include "engine/core/Ref.h"
#include "engine/skeleton/Tracks.h"
#include "game/core/names/TrackName.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"

namespace VidorudIvode {

/// The handler of a named clip event. Each avatar has its own instance, which keeps its state between events.
class EventActionBase : public engine::Referable {
public:
    explicit EventActionBase(AnimationEventsController& owner) : animationEventsController(owner) {}

    virtual void Execute(AnimationData&) {}

protected:
    SavableAvatar& Avatar() const;
    AvatarItemsController& Hands() const;
    ItemDraggable* SelectedItemBase() const;
    /// The item recorded for this avatar in the animation, else the one in the animation's hand.
    ItemBase* GetItemBase(const AnimationData& data) const;
    ItemBase* GetItemBaseFromOtherHand(const ItemBase* current) const;
    ItemDraggable* GetHeldItem(const AnimationData& data) const;
    engine::Tracks::Entry GetTrackEntry(const AnimationData& data) const;
    /// Calls back once, when the track's animation is interrupted or finishes. False when it waits already.
    bool AtInterruptOrFinish(TrackName track, const engine::Delegate<AnimationData&>& listener) const;

    AnimationEventsController& animationEventsController;
};

} // namespace VidorudIvode
