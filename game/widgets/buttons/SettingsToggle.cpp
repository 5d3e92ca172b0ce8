/*
 * Moves a switch between two looks and ties two such switches to the sound settings.
 * SettingsToggle treats knob position, image alpha and background colour as one Look, which it
 * applies at once or blends over time. A tap flips the state, starts the slide and then raises
 * OnToggleChanged. MusicToggle and SFXToggle pass that on to the SoundManager, and set the switch
 * again from what the manager reports.
 */
#include "game/widgets/buttons/SettingsToggle.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/sound/SoundManager.h"

using engine::Tween;
using SoundSystem::SoundManager;

namespace VidorudIvode {

void SettingsToggle::Fields(engine::FieldVisitor& f)
{
    f("onTogglePosition", onTogglePosition);
    f("offImage", offImage);
    f("onImage", onImage);
    f("backgroundImage", backgroundImage);
    f("onColor", onColor);
    f("toggleButton", toggleButton);
    f("toggleSwitchTime", toggleSwitchTime);
    f("OnToggleEvent", OnToggleEvent);
    f("OnToggleChanged", OnToggleChanged);
    f.Shown("isToggleOn", isToggleOn);
}

// The scene's layout defines the off look, so it must be stored before anything moves the knob.
// MusicToggle and SFXToggle first set the state in Started.
void SettingsToggle::Created() { off = {offImage->GetTransform().LocalPosition(), 0, backgroundImage->GetColor()}; }

void SettingsToggle::Started() { toggleButton->OnClick.Add(this, &SettingsToggle::OnClick); }

SettingsToggle::Look SettingsToggle::LookOf(bool on) const
{
    return on ? Look{onTogglePosition->GetTransform().LocalPosition(), 1, onColor} : off;
}

void SettingsToggle::Show(const Look& look)
{
    offImage->GetTransform().SetLocalPosition(look.knob);
    onImage->SetColor(onImage->GetColor().WithAlpha(look.onAlpha));
    backgroundImage->SetColor(look.background);
}

void SettingsToggle::SetState(bool on)
{
    // A slide still under way would otherwise go on overwriting the look set here.
    Tween::Cancel(moveTweenId);
    isToggleOn = on;
    Show(LookOf(on));
}

void SettingsToggle::SwitchToggleToState(bool on)
{
    Tween::Cancel(moveTweenId);
    isToggleOn = on;
    // Starts from the look at this moment, so a tap in mid-slide turns the knob round without a
    // jump.
    const Look from{offImage->GetTransform().LocalPosition(), onImage->GetColor().a, backgroundImage->GetColor()};
    const auto show = [this, from, to = LookOf(on)](float way) {
        // Halfway from off to on, way is 0.5 and the on image's alpha is 0.5.
        Show({Lerp(from.knob, to.knob, way), engine::Lerp(from.onAlpha, to.onAlpha, way),
              Lerp(from.background, to.background, way)});
    };
    moveTweenId = Tween::Value(*this, 0.0f, 1.0f, toggleSwitchTime, show).Ease(engine::Ease::OutCubic);
}

void SettingsToggle::OnClick()
{
    OnToggleEvent();
    // Updates isToggleOn at once, so listeners of OnToggleChanged get the new state while the knob
    // is still sliding.
    SwitchToggleToState(!isToggleOn);
    OnToggleChanged(isToggleOn);
}

void MusicToggle::Fields(engine::FieldVisitor& f) { f("toggle", toggle); }

void MusicToggle::Started()
{
    // Neither SetState nor SwitchToggleToState raises OnToggleChanged, so following the manager
    // cannot feed back into it.
    Follow(SoundManager::Instance()->IsMusicEnabled());
    toggle->OnToggleChanged.Add(this, &MusicToggle::OnToggleChanged);
    SoundManager::Instance()->OnToggleSoundAction.Add(this, &MusicToggle::Follow);
}

void MusicToggle::OnToggleChanged(bool on)
{
    SoundManager::Instance()->ToggleMusicVolume(on);
    // Replaces the slide that the tap has just begun. If the manager refuses the change,
    // isToggleOn and the knob go back to the real setting.
    toggle->SwitchToggleToState(SoundManager::Instance()->IsMusicEnabled()); // stays off under the master switch
}

void SFXToggle::Fields(engine::FieldVisitor& f) { f("toggle", toggle); }

void SFXToggle::Started()
{
    Follow(SoundManager::Instance()->IsSFXEnabled());
    toggle->OnToggleChanged.Add(this, &SFXToggle::OnToggleChanged);
    SoundManager::Instance()->OnToggleSoundAction.Add(this, &SFXToggle::Follow);
}

void SFXToggle::OnToggleChanged(bool on)
{
    // The manager must be told first, because the next line reads the resulting state back from
    // it.
    SoundManager::Instance()->ToggleSFXVolume(on);
    toggle->SwitchToggleToState(SoundManager::Instance()->IsSFXEnabled());
}

} // namespace VidorudIvode
