/*
 * Reacts to an item that meets this one by sliding an object into view, playing sounds or writing
 * a log line. CanInteractWith decides whether a contact counts and StartAction answers it. Only
 * ActionAppear has something to undo in StopAction, where its recorder takes the object back to
 * the initial position.
 */
#include "game/items/actions/contact/ContactReactions.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

void ActionAppear::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("appearForType", appearForType);
    f("itemTypes", itemTypes);
    f("positionRecorder", positionRecorder);
    f("appearDuration", appearDuration);
    f("disappearDuration", disappearDuration);
    f("appearSound", appearSound);
    f("disappearSound", disappearSound);
    f("BlockInteraction", BlockInteraction);
}

bool ActionAppear::CanInteractWith(ItemBase& other) const
{
    const bool isListed = std::ranges::find(itemTypes, other.GetItemType()) != itemTypes.end();
    // With only one type listed, ShowForTypes accepts just that type and HideForTypes accepts
    // every other. All ignores the list.
    const bool isWanted =
        appearForType == AppearForType::All || isListed == (appearForType == AppearForType::ShowForTypes);
    return isWanted && !BlockInteraction;
}

void ActionAppear::StartAction(ItemBase&)
{
    positionRecorder->AnimateToTarget(appearDuration);
    SoundSystem::PlayOn(appearSound, *this);
}

void ActionAppear::StopAction(ItemBase&)
{
    // A block set while the object is out keeps it out when the item leaves, and no sound is
    // played.
    if (BlockInteraction)
        return;
    HideObject();
    SoundSystem::PlayOn(disappearSound, *this);
}

// Does not look at BlockInteraction, so a direct call hides the object even while it is blocked,
// and without the sound.
void ActionAppear::HideObject(std::function<void()> onFinish)
{
    if (positionRecorder)
        positionRecorder->AnimateToInitial(disappearDuration, std::move(onFinish));
}

void ActionOnPlacementSound::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("onPlacementAudioClip", onPlacementAudioClip);
}

void ActionOnPlacementSound::StartAction(ItemBase& other)
{
    for (const SoundSystem::AudioClipName clip : onPlacementAudioClip)
        SoundSystem::PlayAt(clip, other);
}

void ActionLogMessage::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("message", message);
}

void ActionLogMessage::StartAction(ItemBase& other)
{
    // With the default message and an item whose name is Cup, the text is "ActionLogMessage |
    // Cup".
    Log::Message(message + " | " + other.Name(), Colors::lightGreen, &other.GetObject());
}

} // namespace VidorudIvode
