/*
 * Shows in four ways whether a free gift is ready: a map tag, a button badge, a map icon and a
 * countdown text. The first three ask a GiftWatch, which answers at once and, while time remains,
 * keeps checking until it can call the display back. They also listen for server time, because the
 * watch schedules nothing without it. The tag and the icon follow the intro state as well, while
 * the text simply reads the time left on each update.
 */
#include "game/hints/GiftHints.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/ServerTimeWrapper.h"
#include "game/rewards/RewardsDataManager.h"

using engine::Ease;
using engine::Tween;
using RewardsStation::RewardsDataManager;

namespace VidorudIvode {

namespace {

constexpr float SCALE_TIME = 0.5f;
constexpr const char* NO_INTERNET_TEXT = "NO INTERNET";
constexpr const char* NEW_GIFTS_TEXT = "NEW GIFTS";

// Starts from the given scale, whatever an earlier tween left behind. The returned tween id lets
// the caller stop the growth.
int GrowIn(engine::Object& object, engine::Vec3 from)
{
    object.SetActive(true);
    object.GetTransform().SetLocalScale(from);
    return Tween::Scale(object, {1, 1, 1}, SCALE_TIME).Ease(Ease::OutQuad);
}

} // namespace

bool GiftWatch::IsGiftWaiting(engine::Component& owner, std::function<void()> onDue)
{
    // Repeated calls thus leave at most one check pending.
    Cancel();
    if (!ServerTimeWrapper::IsServerTimeReady())
        return false;
    // With 3 or 2 seconds left the next check comes after one second. At 1 or less the wait is
    // zero, and the check repeats until the time reaches 0.
    const float seconds = RewardsDataManager::TimeUntilNextGift();
    if (seconds <= 0)
        return true;
    // One long wait would end late: the timer counts whole seconds, and runs on while the app is paused.
    recheckTweenId = Tween::Call(owner, seconds > 1 ? 1.0f : 0.0f, [this, &owner, onDue = std::move(onDue)] {
        // A check that still finds time left schedules the next one with a copy of the callback,
        // so onDue runs only at the check that finds the gift ready.
        if (IsGiftWaiting(owner, onDue))
            onDue();
    });
    return false;
}

void GiftWatch::Cancel() { Tween::Cancel(recheckTweenId); }

// GiftTagDisplay

void GiftTagDisplay::Fields(engine::FieldVisitor& f)
{
    BouncingHint::Fields(f);
    f("tagRenderer", graphic);
}

void GiftTagDisplay::Started()
{
    BouncingHint::Started();
    // Keeps the tag unseen until a gift is known to wait.
    SetAlpha(0);
    if (IntroManager* intro = IntroManager::Instance()) {
        intro->OnIntroStateChanged.Add(this, &GiftTagDisplay::OnIntroStateChanged);
        // The event tells only of later changes, so the present state is applied by hand.
        OnIntroStateChanged(intro->State());
    }
    ServerTimeWrapper::OnServerTimeReady().Subscribe(this, &GiftTagDisplay::UpdateVisibility);
}

void GiftTagDisplay::OnIntroStateChanged(IntroState state)
{
    if (state == IntroState::Map)
        UpdateVisibility();
    else if (state == IntroState::Intro && IsVisible())
        HideWithAnimation();
}

void GiftTagDisplay::UpdateVisibility()
{
    // A tag that is already up is left alone, so a repeated update does not restart its animation.
    if (!watch.IsGiftWaiting(*this, [this] { UpdateVisibility(); }))
        Hide();
    else if (!IsVisible())
        Show();
}

// ButtonGiftRewardHint

void ButtonGiftRewardHint::Fields(engine::FieldVisitor& f)
{
    HintDisplayBase::Fields(f);
    f("giftObject", giftObject);
    f("startingScale", startingScale);
}

void ButtonGiftRewardHint::Started()
{
    HintDisplayBase::Started();
    UpdateVisibility();
    ServerTimeWrapper::OnServerTimeReady().Subscribe(this, &ButtonGiftRewardHint::UpdateVisibility);
}

void ButtonGiftRewardHint::Show()
{
    // Repeated updates must not restart the growth from startingScale.
    if (IsVisible())
        return;
    Tween::Cancel(scaleUpTweenId);
    scaleUpTweenId = GrowIn(*giftObject, startingScale);
    SetVisible(true);
}

void ButtonGiftRewardHint::Hide()
{
    Tween::Cancel(scaleUpTweenId);
    giftObject->SetActive(false);
    giftObject->GetTransform().SetLocalScale({});
    SetVisible(false);
}

void ButtonGiftRewardHint::UpdateVisibility()
{
    if (watch.IsGiftWaiting(*this, [this] { UpdateVisibility(); }))
        Show();
    else
        Hide();
}

// MapRewardController

void MapRewardController::Fields(engine::FieldVisitor& f) { f("giftObject", giftObject); }

void MapRewardController::Started()
{
    IntroManager* intro = IntroManager::Instance();
    if (!intro)
        return engine::LogWarning("Instance was null");
    SetUp(intro->State());
    intro->OnIntroStateChanged.Add(this, &MapRewardController::SetUp);
    // Under the title nothing is done, since the later change to the map calls SetUp anyway.
    ServerTimeWrapper::OnServerTimeReady().Subscribe(this, [this] {
        if (const IntroManager* title = IntroManager::Instance(); title && title->State() == IntroState::Map)
            SetUp(IntroState::Map);
    });
}

void MapRewardController::SetUp(IntroState state)
{
    // Outside the map the condition below never reaches IsGiftWaiting, which would cancel by
    // itself. A check left pending would then bring the icon back under the title.
    watch.Cancel();
    if (state == IntroState::Map && watch.IsGiftWaiting(*this, [this] { SetUp(IntroState::Map); }))
        Enable();
    else
        Disable();
}

void MapRewardController::Enable()
{
    // Also stops a shrink in progress, whose completion would deactivate the icon while it grows.
    Tween::CancelAll(*giftObject);
    GrowIn(*giftObject, {});
}

void MapRewardController::Disable()
{
    Tween::CancelAll(*giftObject);
    Tween::Scale(*giftObject, {}, SCALE_TIME).Ease(Ease::OutQuad).OnComplete(this, [this] {
        giftObject->SetActive(false);
    });
}

// RewardTimerTextDisplay

void RewardTimerTextDisplay::Fields(engine::FieldVisitor& f) { f("timerText", timerText); }

std::string RewardTimerTextDisplay::FormatTimeLeft(float seconds)
{
    if (seconds <= 0)
        return NEW_GIFTS_TEXT;
    // The fraction is dropped and the hours wrap at 24: 90061.5 seconds is 25 hours, 1 minute and
    // 1 second, and gives "01:01:01".
    const auto whole = static_cast<int64_t>(seconds);
    return fmt::format("{:02}:{:02}:{:02}", whole / 3600 % 24, whole / 60 % 60, whole % 60);
}

void RewardTimerTextDisplay::Update()
{
    timerText->SetText(ServerTimeWrapper::IsServerTimeReady() ? FormatTimeLeft(RewardsDataManager::TimeUntilNextGift())
                                                              : NO_INTERNET_TEXT);
}

} // namespace VidorudIvode
