#pragma once

#include "game/people/animation/events/EventActionBase.h"

namespace VidorudIvode {

// Clip events that make the held item, or the avatar, react.

class ActionBalloonBase;
class ActionPanItemsFlipHandler;

/// Plays the held items' own clips, and switches them on, until the animation ends.
class EventPlayItemAnimation final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void PlayAnimation(AnimationData& data);
    void StopAnimation(AnimationData& data);

private:
    bool Switches(const AnimationData& data, ItemBase* item) const;
};

/// Starts all the item's particles.
class EventPlayParticles final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Stops all the item's particles.
class EventStopParticles final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Plays the avatar's particles for the animation, and those that the item causes.
class EventPlayCharacterParticles final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Spins the item until the animation ends.
class EventRotateItem final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;

private:
    void StopItemRotate(AnimationData& data);
};

/// Advances the item to its next state.
class EventSwitchClickState final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Tosses what lies in the held pan.
class EventInitiatePanItemsFlip final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;

private:
    void StopAnimation(AnimationData& data);

    engine::Ref<ActionPanItemsFlipHandler> lastFlipHandler;
};

/// Execute shows the held balloon deflated. If the animation ends before InflateBalloon, it inflates at once.
class EventBalloonInflate final : public EventActionBase {
public:
    static constexpr float BALLOON_INFLATE_TIME = 1.5f;

    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
    void InflateBalloon(const AnimationData& data, float seconds);

private:
    static constexpr float BALLOON_AUTO_INFLATE_TIME = 0.01f;

    void AutoInflateAction(AnimationData& data);

    engine::Ref<ActionBalloonBase> deflated; // until it is inflated; it may leave the hand before
};

/// Plays the emotion of the animation's AnimationSettingEnableEmotion.
class EventEnableEmotion final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// The clip goes on at its normal speed.
class EventResetTimeScale final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Slows the clip down by the height value: the shorter the avatar, the slower.
class EventSetAnimationTimeScaleByAlpha final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Sounds the instrument that belongs to the animation until that ends, or the avatar is destroyed.
class EventStartPlayingMusicInstrument final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;

private:
    void StopPlayingInstrument();
    void OnAnimationEnded(AnimationData&) { StopPlayingInstrument(); }
};

/// Silences the avatar's instrument.
class EventStopPlayingMusicInstrument final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

} // namespace VidorudIvode
