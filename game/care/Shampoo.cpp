/*
 * Makes an avatar foam when a dragged bottle touches it. The bottle finds the receiver on the
 * avatar and passes it a duration; the receiver plays its particles and keeps a single timer that
 * stops them.
 */
#include "game/care/Shampoo.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/items/ItemBase.h"

namespace VidorudIvode {

void ActionShampooProvide::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("effectDuration", effectDuration);
}

bool ActionShampooProvide::CanInteractWith(ItemBase& other) const
{
    return selfItem->IsDragging() && other.HasActionOfType<ActionShampooReceive>();
}

void ActionShampooProvide::StartAction(ItemBase& avatar)
{
    if (auto* receiver = avatar.GetActionOfType<ActionShampooReceive>())
        receiver->StartShampooEffect(effectDuration);
}

void ActionShampooReceive::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("particles", particles);
}

void ActionShampooReceive::StartShampooEffect(float duration)
{
    if (!particles->IsPlaying())
        particles->Play();
    // The bottle's StopAction leads here too. With a duration of 5 and a bottle that leaves after
    // 2 seconds, the foam ends at 7; the first timer, if left running, would cut it off at 5.
    engine::Tween::Cancel(stopTweenId);
    stopTweenId = engine::Tween::Call(*this, duration, [this] { particles->Stop(); });
}

} // namespace VidorudIvode
