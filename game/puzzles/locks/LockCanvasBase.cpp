/*
 * Drives the wheel panel of a combination lock. SetCode binds the panel to one lock and shows that
 * lock's last setting; from then on each arrow press goes through ChangeDigitBy, which turns a
 * wheel, rebuilds the written code, stores it in the lock and compares it with the right one.
 * Derived panels supply the wheels and add their own motion or light to ShowState, Unlock and
 * Lock. blockInteraction is shared with them and stops the wheels while a panel animates or
 * closes.
 */
#include "game/puzzles/locks/LockCanvasBase.h"

#include "engine/core/Random.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "engine/ui/UiImage.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/Popup.h"
#include "game/puzzles/locks/DigitRef.h"
#include "game/puzzles/locks/LockController.h"
#include "game/sound/Sounds.h"
#include "game/widgets/buttons/PressRelay.h"

using engine::Tween;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

void LockCanvasBase::Fields(engine::FieldVisitor& f)
{
    f("canvas", canvas);
    f("maxDigits", maxDigits);
    f("lockRectTransform", lockRectTransform);
    f("unlockPos", unlockPos);
    f("scaleController", scaleController);
    f.Shown("blockInteraction", blockInteraction);
}

void LockCanvasBase::Started()
{
    if (lockRectTransform)
        originalPos = lockRectTransform->GetTransform().LocalPosition();
    // Each arrow captures its own column and step, so one handler serves all the wheels.
    for (size_t column = 0; column < WheelCount(); ++column) {
        const DigitRef& wheel = Wheel(column);
        SetTrigger(wheel.increaseArrowEvent.Get(), wheel.increaseArrow.Get(), column, 1);
        SetTrigger(wheel.decreaseArrowEvent.Get(), wheel.decreaseArrow.Get(), column, -1);
    }
}

void LockCanvasBase::SetTrigger(PressRelay* relay, engine::UiImage* arrow, size_t column, int change)
{
    if (!relay || !arrow)
        return;
    relay->OnPress.Add(this, [this, change, column] { ChangeDigitBy(change, column); });
    relay->OnRelease.Add(arrow, [arrow] { arrow->SetOverrideSprite(nullptr); });
}

void LockCanvasBase::SetCode(const std::string& code, const std::string& lastSetting, LockController& lock)
{
    // A Close still waiting from an earlier unlock would otherwise hide the panel that is being
    // opened here.
    StopAllRoutines(); // the player may have dismissed the panel in the middle of an animation
    blockInteraction = false;
    currentLockController = lock;
    lockCode = code;
    // Needs the lock and its code set above: a replaced setting is compared with lockCode and
    // written back to the lock.
    SetLastCombinationLockCode(lastSetting);
    canvas->SetActive(true); // first: a rectangle that is laid out for the first time moves its object
    ShowState(lock.IsLocked());
}

void LockCanvasBase::ShowState(bool locked)
{
    if (!lockRectTransform)
        return;
    // A shackle motion still running would pull the object away from the position set below.
    Tween::CancelAll(*lockRectTransform);
    lockRectTransform->GetTransform().SetLocalPosition(locked ? originalPos : unlockPos);
}

void LockCanvasBase::SetLastCombinationLockCode(std::string setting)
{
    // The replacement is stored in the lock at once, so opening the panel again shows the same
    // digits.
    if (!FitsWheels(setting)) {
        setting = RandomSetting();
        currentLockController->UpdateLastCodeWritten(setting);
    }
    for (size_t column = 0; column < WheelCount(); ++column)
        Wheel(column).SetSpecificDigit(setting[column] - '0');
}

// With three wheels, "12" fails on its length. If a wheel's highest digit is 5, '5' passes and '6'
// fails.
bool LockCanvasBase::FitsWheels(const std::string& setting)
{
    if (setting.size() != WheelCount())
        return false;
    for (size_t column = 0; column < setting.size(); ++column)
        if (setting[column] < '0' || setting[column] > '0' + Wheel(column).HighestDigit())
            return false;
    return true;
}

std::string LockCanvasBase::RandomSetting() const
{
    std::string setting;
    for (size_t column = 0; column < WheelCount(); ++column)
        setting += std::to_string(engine::Random::Whole(0, maxDigits));
    // A draw that equals the code gives way to zeros: with three wheels and the code "482", a
    // drawn "482" becomes "000".
    return setting == lockCode ? std::string(WheelCount(), '0') : setting;
}

void LockCanvasBase::ChangeDigitBy(int change, size_t column)
{
    // Presses count for nothing while the panel animates, or before SetCode has named a lock.
    if (blockInteraction || !currentLockController)
        return;
    SoundSystem::PlayEverywhere(AudioClipName::SFX_CombinationLockNumberSelect);
    Wheel(column).UpdateDigit(change);
    UpdateCurrentCode();
    TryApproveCode();
}

// Wheels at 4, 0 and 7 give "407". FitsWheels expects one character per wheel, so a wheel's digit
// must stay within 0 to 9 for the setting to be accepted again.
void LockCanvasBase::UpdateCurrentCode()
{
    currentWrittenCode.clear();
    for (size_t column = 0; column < WheelCount(); ++column)
        currentWrittenCode += std::to_string(Wheel(column).GetDigit());
    currentLockController->UpdateLastCodeWritten(currentWrittenCode);
}

// Runs after every turn. Turning an open lock away from its code locks it again, while a wrong
// code on a locked one changes nothing.
void LockCanvasBase::TryApproveCode()
{
    if (currentWrittenCode == lockCode)
        Unlock();
    else if (!currentLockController->IsLocked())
        Lock();
}

void LockCanvasBase::Unlock()
{
    currentLockController->SetLockState(false);
    // Holds the digits on the solution until Close, or the next SetCode, takes the block away.
    blockInteraction = true;
    SoundSystem::PlayEverywhere(AudioClipName::SFX_LockOpen);
}

void LockCanvasBase::Lock()
{
    currentLockController->SetLockState(true);
    SoundSystem::PlayEverywhere(AudioClipName::SFX_LockOpen);
}

// The second wait lets the scaling finish before the canvas is hidden. Input is freed last, so no
// press gets through on the way.
engine::Routine LockCanvasBase::Close(float delay, float duration)
{
    co_await engine::Seconds(delay);
    scaleController->ScaleDown();
    co_await engine::Seconds(duration);
    canvas->SetActive(false);
    blockInteraction = false;
}

} // namespace VidorudIvode
