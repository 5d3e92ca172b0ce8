/*
 * Drives the sending station's screen through three statuses: idle with a choice of home, ready
 * with a gift, and sending. The station calls the Show methods, while clicks turn the screen off
 * or change the home, both only when the status permits. Status animations play on one track and
 * the screen-off animation on another, so either can change without the other.
 */
#include "game/shops/packing/SendingScreenController.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/animation/AnimationsController.h"
#include "game/effects/FadeEffect.h"
#include "game/items/clicks/ClickHandler.h"

#include <utility>

namespace VidorudIvode {

namespace {

// The off animation has its own track, so emptying that track brings back the status, which has
// kept its place on track 0.
constexpr int kStatusTrack = 0;
constexpr int kPowerTrack = 1;

} // namespace

void SendingScreenController::HouseData::Fields(engine::FieldVisitor& f)
{
    f("Scene", Scene);
    f("IdleAnim", IdleAnim);
    f("StartAnim", StartAnim);
    f("spawnRangeX", spawnRangeX);
    f("spawnRangeY", spawnRangeY);
}

void SendingScreenController::Fields(engine::FieldVisitor& f)
{
    f("animControl", animControl);
    f("clickHandler", clickHandler);
    f("houseSelectBack", houseSelectBack);
    f("houseSelectNext", houseSelectNext);
    f("backButtonFade", backButtonFade);
    f("nextButtonFade", nextButtonFade);
    f("readyStartAnim", readyStartAnim);
    f("readyLoopAnim", readyLoopAnim);
    f("sendAnim", sendAnim);
    f("sendEndAnim", sendEndAnim);
    f("screenOffAnim", screenOffAnim);
    f("housesData", housesData);
}

void SendingScreenController::Created()
{
    // One step back is size - 1 steps ahead, which keeps the unsigned index from going below zero:
    // with 3 homes, from 0, (0 + 2) % 3 = 2.
    houseSelectBack->OnClick.Add(this, [this] { SelectHouse(housesData.size() - 1); });
    houseSelectNext->OnClick.Add(this, [this] { SelectHouse(1); });
    // Only an idle screen can be switched off by a click; the ready and sending statuses turn it
    // on and keep it on.
    clickHandler->OnClick.Add(this, [this] {
        if (isIdle)
            SetTurnedOff(!isTurnedOff);
    });
}

engine::Vec3 SendingScreenController::ActiveHouseSpawnPos() const
{
    const HouseData& house = housesData[activeHouseIndex];
    return {engine::Random::Number(house.spawnRangeX.x, house.spawnRangeX.y),
            engine::Random::Number(house.spawnRangeY.x, house.spawnRangeY.y)};
}

void SendingScreenController::SelectHouse(size_t stepsAhead)
{
    // The arrows respond in the idle status only, so the home stays fixed while a gift is ready or
    // on its way.
    if (!backButtonActive)
        return;
    activeHouseIndex = (activeHouseIndex + stepsAhead) % housesData.size();
    animControl->PlayThenLoop(housesData[activeHouseIndex].StartAnim, housesData[activeHouseIndex].IdleAnim,
                              kStatusTrack);
}

void SendingScreenController::ShowIdleStatus()
{
    isIdle = true;
    animControl->SetAnimation(housesData[activeHouseIndex].IdleAnim, kStatusTrack).SetLoop(true);
    SetButtonActiveState(true);
}

void SendingScreenController::ShowReadyStatus()
{
    isIdle = false;
    SetTurnedOff(false);
    // This can be called again for every item placed, so the running animation decides: the loop
    // is left alone, a start animation gives way to the loop, and anything else begins with the
    // start animation.
    const std::string playing = animControl->GetAnimationName(kStatusTrack);
    if (playing == readyLoopAnim)
        return;
    if (playing == readyStartAnim)
        animControl->SetAnimation(readyLoopAnim, kStatusTrack).SetLoop(true);
    else
        animControl->PlayThenLoop(readyStartAnim, readyLoopAnim, kStatusTrack);
    SetButtonActiveState(false);
}

void SendingScreenController::ShowSendingStatus(float sendDuration)
{
    isIdle = false;
    SetTurnedOff(false);
    SetButtonActiveState(false); // a gift may be sent before it has landed
    // The send animation is fitted to the given time, and the end animation follows only when it
    // completes.
    animControl->SetAnimation(sendAnim, kStatusTrack)
        .SetDuration(sendDuration)
        .SetOnComplete(this, [this](engine::TrackEntry&) { animControl->SetAnimation(sendEndAnim, kStatusTrack); });
}

float SendingScreenController::GetSendFinishDuration() const { return animControl->GetAnimationDuration(sendEndAnim); }

void SendingScreenController::SetButtonActiveState(bool isActive)
{
    backButtonActive = isActive;
    backButtonFade->SetEffectActiveState(isActive);
    nextButtonFade->SetEffectActiveState(isActive);
}

void SendingScreenController::SetTurnedOff(bool off)
{
    // The exchange hands back the earlier value, so a call that changes nothing does not restart
    // the animation.
    if (std::exchange(isTurnedOff, off) == off)
        return;
    if (off)
        animControl->SetAnimation(screenOffAnim, kPowerTrack).SetLoop(true);
    else
        animControl->SetEmptyAnimation(kPowerTrack);
}

// Goes through the setter so that the picture matches the flag. ShowIdleStatus leaves the power
// alone, so a screen restored as off stays off until a click or a ready gift.
void SendingScreenController::Restore(const ScreenSaveData& record) { SetTurnedOff(record.IsTurnedOff); }

ScreenSaveData SendingScreenController::State() const { return {isTurnedOff}; }

} // namespace VidorudIvode
