#pragma once

#include "game/items/Forward.h"
#include "game/people/animation/events/EventActionBase.h"
#include "game/people/outfits/Forward.h"

namespace VidorudIvode {

/// Once a garment was made of a worn piece: takes the piece off for good, plays its sound, and ends the animations
/// that it gave the avatar. `worn` is gone afterwards.
void FinishTakingOff(SavableAvatar& avatar, const ItemBaseSO& worn, ItemDraggable& garment);

/// Takes the animation's piece off, into the animated hand.
class EventTakeOffDressUpItem final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// The frog's reward: a crown, in place of the head accessory.
class EventCrownSecret final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

} // namespace VidorudIvode
