/*
 * Runs a heating cycle that the door starts and ends. Shutting the door on something turns on the
 * light, shaking and hum and schedules FinishHeating, which ends these effects and moves the food
 * on by one cook state. Another door change before that goes through StopHeating, which cancels
 * the scheduled call, so the food stays as it was.
 */
#include "game/food/machines/MicrowaveController.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/EffectsManager.h"
#include "game/effects/FadeEffect.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/food/ActionCook.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Tween;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

void MicrowaveController::Fields(engine::FieldVisitor& f)
{
    f("heatingDuration", heatingDuration);
    f("clickStateChanger", clickStateChanger);
    f("itemsContainer", itemsContainer);
    f("redLightFade", redLightFade);
    f("shakeEffect", shakeEffect);
    f("sendAnalytics", sendAnalytics);
}

void MicrowaveController::Started()
{
    clickStateChanger->OnClickStateChanged.Add(this, &MicrowaveController::OnDoorStateChanged);
    // Puts the light and the shaking into their resting state before the door is first used.
    StopHeating();
}

void MicrowaveController::OnDoorStateChanged(int state, bool playerClicked)
{
    // State 0 is the shut door. A change that the player did not make, or an empty microwave,
    // leads to StopHeating even when the door shuts.
    if (state == 0 && playerClicked && itemsContainer->HasItemsInside())
        StartHeating();
    else
        StopHeating();
}

void MicrowaveController::StartHeating()
{
    redLightFade->SetEffectActiveState(true);
    if (shakeEffect) {
        shakeEffect->SetShakeDuration(heatingDuration);
        shakeEffect->PlayShakeEffect();
    }
    // A call still pending from an earlier start would otherwise cook the food a second time.
    Tween::Cancel(delayedTweenId);
    delayedTweenId = Tween::Call(*this, heatingDuration, [this] { FinishHeating(); });
    SoundSystem::PlayAt(AudioClipName::SFX_MicrowaveStart, *this);
    hum.Start(AudioClipName::SFX_MicrowaveLoop, *this);
    if (sendAnalytics)
        RuvuDiverAnalytics::ReportFirstUse(RuvuDiverAnalytics::Stats::USED_MICROWAVE);
}

void MicrowaveController::StopHeating()
{
    redLightFade->SetEffectActiveState(false);
    if (shakeEffect)
        shakeEffect->StopShakeEffect();
    Tween::Cancel(delayedTweenId);
    hum.Stop();
}

void MicrowaveController::FinishHeating()
{
    StopHeating();
    for (ItemBase* item : itemsContainer->GetAllItemsInside(false)) {
        // The state after Burnt would be Raw again.
        if (auto* food = item->GetActionOfType<ActionCook>();
            food && food->CurrentCookState() != ActionCook::CookState::Burnt)
            food->ChangeCookStateToNext(false);
        // Outside the food check, so burnt food and things that cannot be cooked give off
        // particles too.
        if (EffectsManager* effects = EffectsManager::Instance())
            effects->SpawnHotItemParticles(*item);
    }
    SoundSystem::PlayAt(AudioClipName::SFX_MicrowaveEnd, *this);
}

} // namespace VidorudIvode
