/*
 * Picks one of three looks for the ball from its click state and from whether it is held, and
 * applies it to animation, sound and lights. Clicks, the start of a drag and a placement all lead
 * to Refresh, which works the look out afresh instead of tracking changes, so the order of these
 * events does not matter.
 */
#include "game/locations/school/PlasmaBallController.h"

#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/lights/LightSource.h"
#include "game/people/hands/HandPlacement.h"
#include "game/placement/containers/ItemsContainer.h"

using SoundSystem::AudioClipName;

namespace VidorudIvode {

void PlasmaBallController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("dragController", dragController);
    f("stateChanger", stateChanger);
    f("animController", animController);
    f("lightSourceWeak", lightSourceWeak);
    f("lightSourceIntense", lightSourceIntense);
    f("deactivedAnimation", deactivedAnimation);
    f("stationaryAnimation", stationaryAnimation);
    f("activeAnimation", activeAnimation);
    f.Shown("currentAudioClip", currentAudioClip);
}

void PlasmaBallController::Started()
{
    dragController->OnDraggingStarted.Add(this, &PlasmaBallController::Refresh);
    stateChanger->OnClickStateChanged.Add(this, [this](int, bool) { Refresh(); });
    selfItem->OnItemPlaced.Add(this, [this](PlacementReactionData&) { Refresh(); });
    // Sets the look for the state the ball starts in, before any event has come.
    Refresh();
}

void PlasmaBallController::Refresh()
{
    // Being off outranks being held: a ball that is dragged while off stays dark and silent.
    if (stateChanger->CurrentState() != 1)
        return Show(LightState::None);
    const ItemsContainer* container = selfItem->GetParentContainer();
    // A ball can lie in no container at all, hence the null check. A container with a
    // HandPlacement counts as a hand.
    const bool isHeld = selfItem->IsDragging() || (container && container->Get<HandPlacement>());
    Show(isHeld ? LightState::Intense : LightState::Weak);
}

void PlasmaBallController::Show(LightState light)
{
    const bool isWeak = light == LightState::Weak, isIntense = light == LightState::Intense;
    const std::string& clip = isIntense ? activeAnimation : isWeak ? stationaryAnimation : deactivedAnimation;
    animController->SetAnimation(clip, 0).SetLoop(true);
    PlaySoundLoop(isIntense ? PLASMA_STRONG_AUDIO_CLIP : isWeak ? PLASMA_WEAK_AUDIO_CLIP : AudioClipName::None);
    // Both lights are set each time, so changing from weak to intense also switches the weak one
    // off.
    lightSourceWeak->SetEmitsLight(isWeak);
    lightSourceIntense->SetEmitsLight(isIntense);
}

void PlasmaBallController::PlaySoundLoop(AudioClipName clip)
{
    // Refresh often arrives at the same look again, as when a ball is dragged out of a hand. The
    // hum then plays on without a break, although the animation is set anew.
    if (clip == currentAudioClip)
        return;
    currentAudioClip = clip;
    hum.Stop();
    hum.Start(clip, *this);
}

} // namespace VidorudIvode
