/*
 * Lets items respond to scanning with lights, sounds and hidden visuals. A card's
 * ActionScanProvider passes the start and the end of a contact to the ActionScanReceiver on the
 * other item, which switches its light. ActionXrayReceiver shows its visuals for as long as its
 * action lasts, while ActionStoreItemsDetect answers a contact with an alarm and a routine that
 * blinks its lights.
 */
#include "game/items/actions/contact/Scanners.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Routines.h"
#include "game/core/Switches.h"
#include "game/items/ItemBase.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

// ActionScanProvider

bool ActionScanProvider::CanInteractWith(ItemBase& other) const { return other.HasActionOfType<ActionScanReceiver>(); }

void ActionScanProvider::StartAction(ItemBase& other)
{
    if (auto* scanner = other.GetActionOfType<ActionScanReceiver>())
        scanner->ScanCardReceive();
}

void ActionScanProvider::StopAction(ItemBase& other)
{
    if (auto* scanner = other.GetActionOfType<ActionScanReceiver>())
        scanner->ScanCardStopReceive();
}

// ActionScanReceiver

void ActionScanReceiver::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("requireActionProvider", requireActionProvider);
    f("lightGO", lightGO);
    f("onScanAudioClip", onScanAudioClip);
}

// With requireActionProvider set, plain contact is refused and the scanner reacts just to calls
// from a provider. Avatars are refused either way.
bool ActionScanReceiver::CanInteractWith(ItemBase& other) const { return !other.IsAvatar() && !requireActionProvider; }

void ActionScanReceiver::ScanCardReceive()
{
    if (lightGO)
        lightGO->SetActive(true);
    SoundSystem::PlayAt(onScanAudioClip, *this);
}

void ActionScanReceiver::ScanCardStopReceive()
{
    // Only the light is undone here; the clip is not stopped.
    if (lightGO)
        lightGO->SetActive(false);
}

// ActionXrayReceiver

void ActionXrayReceiver::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("xRayVisuals", xRayVisuals);
}

void ActionXrayReceiver::StartAction(ItemBase&) { SetShown(xRayVisuals, true); }
void ActionXrayReceiver::StopAction(ItemBase&) { SetShown(xRayVisuals, false); }

// ActionStoreItemsDetect

void ActionStoreItemsDetect::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("blinkCount", blinkCount);
    f("blinkDuration", blinkDuration);
    f("lights", lights);
}

// The lights start dark, whatever state they were left in.
void ActionStoreItemsDetect::SwitchedOn() { SetShown(lights, false); }

void ActionStoreItemsDetect::StartAction(ItemBase&)
{
    // Further items that arrive during the blinking neither restart it nor play the alarm again.
    if (engine::Routines::IsRunning(blinkCoroutine))
        return;
    blinkCoroutine = StartRoutine(Blink());
    SoundSystem::PlayOn(SoundSystem::AudioClipName::SFX_SecurityAlarmVar2, *this);
}

engine::Routine ActionStoreItemsDetect::Blink()
{
    // A count of 3 with a duration of 0.2 takes about 1.2 seconds, as each blink waits once lit
    // and once dark. The lights end dark.
    for (int i = 0; i < blinkCount; ++i) {
        SetShown(lights, true);
        co_await engine::Seconds(blinkDuration);
        SetShown(lights, false);
        co_await engine::Seconds(blinkDuration);
    }
}

} // namespace VidorudIvode
