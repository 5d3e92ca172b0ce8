#pragma once

#include "game/people/animation/events/EventActionBase.h"

namespace VidorudIvode {

// Clip events that change what the avatar holds.

/// Empties the left hand, and puts one of the item's spawn templates into it.
class EventSpawnItemLeft final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Has the item's ActionSpawnItemWorldSpace make its object.
class EventSpawnItemWorldSpace final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Runs the item as a dispenser.
class EventClickActionSpawn final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Moves the first item inside the held item to the other hand. An empty one spawns or unpacks instead.
class EventTakeOutItemFromContainer final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Cuts or replaces the held item; the animation goes on with what came out.
class EventReplaceItem final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Destroys what an event has spawned into a hand.
class EventDestroySpawnedItem final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Puts the carried item down where it is.
class EventPlaceDownBaby final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Opens the held box.
class EventOpenBox final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Closes the held box.
class EventCloseBox final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Pours one portion into the other hand's item.
class EventPourLiquid final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Restarts the animation when either single hand receives an item.
class EventRestartOnItemReceived final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;

private:
    void StopListening(AnimationData& data);
    void OnItemReceived(ItemBase& item);

    engine::Ref<AnimationData> restarted;
};

} // namespace VidorudIvode
