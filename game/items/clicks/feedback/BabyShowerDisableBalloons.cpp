/*
 * Swaps an object for a particle burst and an animation on a click, and undoes that when a timer
 * runs out. Validate fills in references left unset, Created subscribes to the click handler, and
 * OnClick checks the setup before it calls Pop. Pop and Restore are a pair that share the track
 * and the object, so a change to one may need its counterpart in the other.
 */
#include "game/items/clicks/feedback/BabyShowerDisableBalloons.h"

#include "engine/core/Log.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/animation/AnimationsController.h"
#include "game/effects/EffectsManager.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/clicks/ClickHandler.h"

namespace VidorudIvode {

void BabyShowerDisableBalloons::Fields(engine::FieldVisitor& f)
{
    f("clickHandler", clickHandler);
    f("disableObject", disableObject);
    f("trackIndex", trackIndex);
    f("animationName", animationName);
    f("resetTimer", resetTimer);
    f("particlesOnDisable", particlesOnDisable);
    f("selfItem", selfItem);
    f("animationsController", animationsController);
}

void BabyShowerDisableBalloons::Validate()
{
    if (!disableObject)
        disableObject = GetObject();
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
    if (!animationsController)
        animationsController = AutoSerializerItems::FindInItem<AnimationsController>(*this);
}

void BabyShowerDisableBalloons::Created()
{
    // OnClick uses selfItem without a test, even to report other references as missing. It relies
    // on this condition: without an item there is no subscription.
    if (clickHandler && selfItem)
        clickHandler->OnClick.Add(this, &BabyShowerDisableBalloons::OnClick);
}

void BabyShowerDisableBalloons::OnClick()
{
    if (!disableObject || !animationsController || !particlesOnDisable)
        return engine::LogError("{} is missing some refences in BabyShowerDisableBalloons components!",
                                selfItem->Name());
    if (selfItem->CurrentStateController)
        return;
    if (animationName.empty())
        return engine::LogError("[{}] is missing required components for disabling on animation complete.", Name());
    Pop();
}

void BabyShowerDisableBalloons::Pop()
{
    engine::ParticleSystem& burst = engine::Copy(*particlesOnDisable);
    burst.GetTransform().SetPosition(disableObject->GetTransform().Position());
    burst.GetTransform().SetAngles(disableObject->GetTransform().Angles());
    burst.Play();
    animationsController->SetAnimation(animationName, trackIndex);
    disableObject->SetActive(false);
    // A further click before the timer ends starts it again, so one Restore is pending at a time.
    // With a timer of 5 and clicks at 0 and 2, it runs at 7.
    engine::Tween::Cancel(tweenId);
    tweenId = engine::Tween::Call(*this, resetTimer, [this] { Restore(); });
}

void BabyShowerDisableBalloons::Restore()
{
    // Without an effects manager just the effect is left out; the object still comes back.
    if (EffectsManager* effects = EffectsManager::Instance())
        effects->SpawnChangeParticles(*selfItem, GetTransform().Position().XY());
    animationsController->SetEmptyAnimation(trackIndex);
    disableObject->SetActive(true);
}

} // namespace VidorudIvode
