/*
 * Works four small rooftop fixtures. A fuse put into the electric box or taken out of it switches
 * the fan through the fan's singleton. The fan locks or frees its reward at once, while a tween
 * moves currentSpinSpeed and Update turns the blades by whatever speed it has reached. The sign
 * works out its glow anew at each light change while it is switched on, and the light sync copies
 * a player's choice from one switch to others.
 */
#include "game/locations/hospital/rooftop/RooftopFixtures.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/core/Switches.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/lights/GlobalLightsData.h"
#include "game/lights/LightSource.h"
#include "game/lights/LightsManager.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <cmath>

using engine::Tween;
using LightsSystem::LightsManager;

namespace VidorudIvode {

// RooftopACController

void RooftopACController::Fields(engine::FieldVisitor& f)
{
    f("rewardPlacement", rewardPlacement);
    f("fanTransform", fanTransform);
    f("tapGuard", tapGuard);
    f("spinAxis", spinAxis);
    f.Shown("currentSpinSpeed", currentSpinSpeed);
    f.Shown("isSpinning", isSpinning);
    f.Method("StopImmediately", this, &RooftopACController::StopImmediately);
}

void RooftopACController::SetSpinState(bool spinning)
{
    // Without a fan nothing happens at all, so the reward is not locked either.
    if (!fanTransform)
        return engine::LogWarning("Fan transform is not assigned!");
    isSpinning = spinning;
    LockReward(spinning);
    // The old tween has to go first, or two of them would write currentSpinSpeed at the same time.
    Tween::Cancel(currentTween);
    // Starts from the present speed, so there is no jump when the power changes halfway. A fan at
    // 180 degrees a second slows from 180 to 0 in 3 seconds.
    currentTween = Tween::Value(*this, currentSpinSpeed, spinning ? MAX_SPIN_SPEED : 0,
                                spinning ? SPIN_UP_DURATION : SPIN_DOWN_DURATION,
                                [this](float speed) { currentSpinSpeed = speed; })
                       .Ease(engine::Ease::InQuad);
}

void RooftopACController::StopImmediately()
{
    // A tween left running would set the speed again after it is zeroed. The lock on the reward is
    // not touched here.
    Tween::Cancel(currentTween);
    currentSpinSpeed = 0;
    isSpinning = false;
}

void RooftopACController::LockReward(bool locked)
{
    rewardPlacement->BlockInteraction = locked;
    SetShown(tapGuard, locked);
    ItemBase* reward = FirstItemIn(*rewardPlacement->GetItemsContainer());
    if (!reward)
        return;
    // Any earlier lock by this object is lifted before a new one is added, so locking twice in a
    // row does not pile up. That happens when a fuse is reported on placement and again by
    // ElectricBoxSecret::Started.
    reward->RemoveDisableState(ItemDisableType::DisableBoth, GetObject());
    if (locked)
        reward->AddDisableState(ItemDisableType::DisableBoth, GetObject());
}

void RooftopACController::Update()
{
    if (!fanTransform || currentSpinSpeed == 0)
        return;
    engine::Transform& fan = fanTransform->GetTransform();
    const engine::Vec3 turned = fan.LocalAngles() + spinAxis * (currentSpinSpeed * engine::Time::Delta());
    // Only z is wrapped, so that it does not grow without end. At 360 degrees a second a frame of
    // 0.02 seconds adds 7.2, and 358 becomes 365.2 and then 5.2.
    fan.SetLocalAngles(turned.WithZ(std::fmod(turned.z, 360.0f)));
}

// ElectricBoxSecret

namespace {

// The fan is looked up at each call, so a scene without one is simply left alone.
void PowerFan(bool on)
{
    if (RooftopACController* fan = RooftopACController::Instance())
        fan->SetSpinState(on);
}

} // namespace

void ElectricBoxSecret::Fields(engine::FieldVisitor& f) { f("fuseContainer", fuseContainer); }

void ElectricBoxSecret::Created()
{
    // Subscribing in Created also catches a fuse that is placed before Started runs.
    fuseContainer->OnItemPlaced.Add(this, [](ItemBase&) { PowerFan(true); });
    fuseContainer->OnItemRemoved.Add(this, [](ItemBase&) { PowerFan(false); });
}

void ElectricBoxSecret::Started()
{
    if (fuseContainer->HasItemsInside())
        PowerFan(true); // the reward may have been restored after the fuse
}

// GlimmomanSignController

void GlimmomanSignController::Fields(engine::FieldVisitor& f) { f("lightRenderer", lightRenderer); }

void GlimmomanSignController::SwitchedOn()
{
    // Changes are not heard while the sign is switched off, so the light is applied once right
    // after subscribing.
    LightsManager::OnLightChanged().Add(this, &GlimmomanSignController::ApplyLight);
    ApplyLight();
}

void GlimmomanSignController::SwitchedOff() { LightsManager::OnLightChanged().RemoveAll(this); }

void GlimmomanSignController::ApplyLight()
{
    constexpr float kDimPerLamp = 0.05f;
    const LightsManager* lights = LightsManager::Instance();
    if (!lights)
        return;
    const auto lamps = std::ranges::count_if(lights->LightSources(),
                                             [](const auto& source) { return source && source->EmitsLight(); });
    const bool isNight = LightsSystem::GlobalLightsData::GetDayCycle() == LightsSystem::DayCycle::Night;
    // At night 4 shining lamps give an alpha of 1 - 0.2 = 0.8. With 25 the result would be -0.25,
    // which is clamped to 0. By day the glow is 0 whatever the lamps do.
    lightRenderer->SetColor(
        engine::kWhite.WithAlpha(isNight ? engine::Clamp01(1 - kDimPerLamp * static_cast<float>(lamps)) : 0));
}

// LightStateSync

void LightStateSync::Fields(engine::FieldVisitor& f)
{
    f("clickActionStateChanger", clickActionStateChanger);
    f("otherClickActionStateChangers", otherClickActionStateChangers);
}

void LightStateSync::Started()
{
    clickActionStateChanger->OnClickStateChanged.Add(this, &LightStateSync::OnStateChanged);
}

void LightStateSync::OnStateChanged(int state, bool playerClicked)
{
    // Changes made by code stop here, so two switches that copy to each other do not call back and
    // forth.
    if (!playerClicked)
        return;
    for (const auto& other : otherClickActionStateChangers)
        if (other)
            other->SetClickState(state, false);
}

} // namespace VidorudIvode
