/*
 * Drives an avatar's height and age from one slider. A change is first snapped to an allowed
 * value; an adult value then sets the weight of the height clip on the skeleton, and the resulting
 * slider value picks the outfit handler to show. Created loads the saved height and connects the
 * slider before running this path once by hand. The track entry is kept between changes, so the
 * clips are started once and then only reweighted.
 */
#include "game/people/creation/AvatarHeightController.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/skeleton/Tracks.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/Slider.h"
#include "engine/ui/UiRect.h"
#include "game/core/MonoSingleton.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/names/TrackName.h"
#include "game/people/AvatarRoster.h"
#include "game/people/body/AvatarHeightSavableComponent.h"
#include "game/people/creation/AvatarCustomizationEventsTracker.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/sound/Sounds.h"
#include "services/haptics/Haptics.h"

#include <algorithm>
#include <string>
#include <utility>

using engine::Tracks;

namespace VidorudIvode {

namespace {

constexpr float SLIDER_STEP_SIZE = 0.25f;
constexpr float ACTIVE_POSITION_Y = 268;
constexpr float INACTIVE_POSITION_Y = 1331;
constexpr float kToggleSeconds = 0.5f;
constexpr float kSnapTolerance = 0.01f;
constexpr int kTallestTrack = 98; // below the height track, and not one of the named ones

} // namespace

// Maps the adult range of 0 to 1.1 onto 0 to 1: 0.55 gives 0.5, and a toddler's 1.5 gives 1.
float AvatarHeightController::GetClampedAdultHeight(float value)
{
    return engine::Clamp01(value / MAX_ADULT_SLIDER_VALUE);
}

Tracks::Entry AvatarHeightController::SetHeight(engine::Skeleton* skeleton, float alpha, Tracks::Entry heightTrackEntry,
                                                float updateDelta)
{
    if (!skeleton || !(alpha <= MAX_ADULT_SLIDER_VALUE)) // also NaN, from a damaged record
        return nullptr;
    // Only a call without an entry starts the two clips. A caller that dropped the returned entry
    // would start them again each time.
    if (!heightTrackEntry) {
        // The figure is drawn at its shortest. One clip stretches it, and the height clip takes that back.
        if (const Tracks::Entry tallest = skeleton->GetTracks().Play(kTallestTrack, TALLEST_ANIMATION_NAME, true))
            tallest->mixSeconds = 0;
        heightTrackEntry = skeleton->GetTracks().Play(TrackNameIndexExtensions::Index(TrackName::HeightTrack),
                                                      HEIGHT_ALPHA_ANIMATION_NAME, true);
    }
    if (!heightTrackEntry)
        return nullptr;
    // The weight is how much of the stretch is taken back: 0 is the tallest figure, 1 the
    // shortest. A value up to 1 is used as it is, while 1.1, the top of the adult slider, is
    // scaled to 1.
    heightTrackEntry->weight = alpha > MAX_ADULT_ALPHA_VALUE ? GetClampedAdultHeight(alpha) : engine::Clamp01(alpha);
    // Without a mix time the new height shows at once instead of fading in.
    heightTrackEntry->mixSeconds = 0;
    skeleton->Advance(updateDelta);
    return heightTrackEntry;
}

void AvatarHeightController::AvatarHeightData::Fields(engine::FieldVisitor& f)
{
    f("attachmentsHandler", attachmentsHandler);
    f("sliderSnapStep", sliderSnapStep);
    f("avatarType", avatarType);
}

void AvatarHeightController::Fields(engine::FieldVisitor& f)
{
    f("slider", slider);
    f("skeletonAnimation", skeletonAnimation);
    f("avatarHeightSavableComponent", avatarHeightSavableComponent);
    f("btnHeightSlider", btnHeightSlider);
    f("sliderHandle", sliderHandle);
    f("avatarsHandlers", avatarsHandlers);
    f("attachmentsHandler", attachmentsHandler);
    f("OnAttachmentHandlerSwap", OnAttachmentHandlerSwap);
    f.Getter("AlphaValue", this, &AvatarHeightController::AlphaValue);
    f.Shown("CurrentAgeCategory", avatarAgeCategory);
}

void AvatarHeightController::Created()
{
    MonoSingleton::Created();
    // Without a skeleton nothing is connected, so the slider and its button stay without effect.
    if (!skeletonAnimation)
        return;
    if (const std::string avatarID = AvatarRoster::SelectedID(); !avatarID.empty())
        avatarHeightSavableComponent->LoadAvatarHeightData(avatarID);
    // Remembered as a height the player did not choose, so that the call below does not count as
    // the player's first change.
    randomHeightValue = avatarHeightSavableComponent->AlphaValue();
    slider->SetSilently(randomHeightValue);
    slider->OnChanged.Add(this, &AvatarHeightController::OnSliderValueChanged);
    OnSliderValueChanged(slider->Value()); // also if the value did not change

    btnHeightSlider->OnClick.Add(this, &AvatarHeightController::OnClick);
    // The slider starts out marked as active, so this first toggle puts it away.
    engine::Tween::Call(*this, kToggleSeconds, [this] { ToggleHeightSlider(); });
}

float AvatarHeightController::AlphaValue() const { return heightTrackEntry ? heightTrackEntry->weight : 0; }

float AvatarHeightController::HeightValue() const { return slider->Value(); }

void AvatarHeightController::SetHeightValue(float value) { slider->SetValue(value); }

void AvatarHeightController::SetRandomHeight()
{
    if (HeightValue() >= TODDLER_SLIDER_VALUE)
        return;
    // Must be stored before the slider is set, since the change handler compares against it to
    // tell a random height from the player's.
    randomHeightValue = engine::Random::Number(0, 1);
    slider->SetValue(randomHeightValue);
}

// Up to 1.1 the value moves freely. Above that it snaps: 1.3 goes back to 1.1, 1.4 and 1.7 go to
// 1.5, and 1.8 goes to 2. Only the free range poses the skeleton, which is the adult's.
void AvatarHeightController::OnSliderValueChanged(float value)
{
    if (value > TODDLER_SLIDER_VALUE + SLIDER_STEP_SIZE) {
        slider->SetValue(BABY_SLIDER_VALUE);
    } else if (value > MAX_ADULT_SLIDER_VALUE + SLIDER_STEP_SIZE) {
        slider->SetValue(TODDLER_SLIDER_VALUE);
    } else if (value > MAX_ADULT_SLIDER_VALUE) {
        slider->SetValue(MAX_ADULT_SLIDER_VALUE);
    } else {
        if (value != randomHeightValue)
            AvatarCustomizationEventsTracker::TrackAvatarHeightModifiedFirstTime();
        heightTrackEntry = SetHeight(skeletonAnimation.Get(), GetClampedAdultHeight(value), heightTrackEntry, 0);
    }
    // Reads the slider again, because `value` is still the one from before the snap.
    SwitchAge(slider->Value());
}

void AvatarHeightController::SwitchAge(float value)
{
    // The first match wins, so the list must ascend. With steps of 1.1, 1.5 and 2, the value 1.5
    // passes over the first and finds the second. The tolerance absorbs rounding in the slider
    // value.
    const auto age = std::ranges::find_if(avatarsHandlers, [&](const AvatarHeightData& data) {
        return data.attachmentsHandler && value <= data.sliderSnapStep + kSnapTolerance;
    });
    // Leaving when the age is unchanged keeps the haptic click and the swap event from firing on
    // each small move.
    if (age == avatarsHandlers.end() || age->avatarType == avatarAgeCategory)
        return;

    Kivorra::HapticsPackage::Haptics::Instance().SimpleClick();
    attachmentsHandler->SetVisible(false);
    previousAttachmentsHandler = std::exchange(attachmentsHandler, age->attachmentsHandler);
    attachmentsHandler->SetVisible(true);
    avatarAgeCategory = age->avatarType;
    attachmentsHandler->SetAge(avatarAgeCategory);
    // Raised last, so that listeners find the new handler visible and the previous handler and age
    // up to date.
    OnAttachmentHandlerSwap(*attachmentsHandler, avatarAgeCategory);
}

void AvatarHeightController::ToggleHeightSlider()
{
    // A toggle during the move is ignored, which keeps the flag in step with where the slider ends
    // up.
    if (engine::Tween::IsRunning(moveTween))
        return;
    isHeightSliderActive = !isHeightSliderActive;
    // The handle appears or vanishes at once, while the slider itself takes half a second to move.
    sliderHandle->GetObject().SetActive(isHeightSliderActive);
    const float y = isHeightSliderActive ? ACTIVE_POSITION_Y : INACTIVE_POSITION_Y;
    moveTween = engine::Tween::MoveLocal(*this, GetTransform().LocalPosition().WithY(y), kToggleSeconds)
                    .Ease(engine::Ease::OutBack);
}

// The click sounds even when the toggle is ignored because the slider is still moving.
void AvatarHeightController::OnClick()
{
    ToggleHeightSlider();
    SoundSystem::PlayEverywhere(SoundSystem::AudioClipName::UI_MenuClick);
}

} // namespace VidorudIvode
