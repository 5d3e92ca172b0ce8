#pragma once

#include "engine/text/Text.h"
#include "game/hints/BouncingHint.h"
#include "game/map/IntroManager.h"

namespace VidorudIvode {

/// Tells whether a free gift waits, and calls back when the next one comes due.
class GiftWatch {
public:
    /// False without server time. Each call replaces the pending callback, which ends with `owner`,
    /// the component that this is a member of.
    bool IsGiftWaiting(engine::Component& owner, std::function<void()> onDue);
    void Cancel();

private:
    int recheckTweenId = -1;
};

/// The tag over the gift shop while a gift waits.
class GiftTagDisplay final : public BouncingHint {
public:
    GiftTagDisplay() : BouncingHint(kMapTagMotion) {}

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void UpdateVisibility() override;
    void OnIntroStateChanged(IntroState state);

    GiftWatch watch;
};

/// A badge on a button while a gift waits.
class ButtonGiftRewardHint final : public HintDisplayBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void Show() override;
    void Hide() override;
    void UpdateVisibility() override;

    engine::Ref<engine::Object> giftObject;
    engine::Vec3 startingScale{0.75f, 0.75f, 0.75f};

    int scaleUpTweenId = -1;
    GiftWatch watch;
};

/// The town map's gift icon: it grows in when a gift waits, and shrinks away under the title.
class MapRewardController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void SetUp(IntroState state);
    void Enable();
    void Disable();

    engine::Ref<engine::Object> giftObject;
    GiftWatch watch;
};

/// The countdown to the next gift.
class RewardTimerTextDisplay final : public engine::Component {
public:
    /// Hours, minutes and seconds, without whole days; "NEW GIFTS" once the time is up.
    static std::string FormatTimeLeft(float seconds);

    void Fields(engine::FieldVisitor& f) override;
    void Update() override;

private:
    engine::Ref<engine::Text> timerText;
};

} // namespace VidorudIvode
