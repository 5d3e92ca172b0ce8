/*
 * Turns a state change into clips on one track of an animation controller. Both classes let the
 * base raise OnClickStateChanged before they touch the track. The simple class looks up one clip
 * for the state. The one with transitions works as a chain: ExecuteStateChangeActions plays the
 * old state's end clip, Enter the new state's start clip and Loop its looping clip, each step
 * started by the completion of the clip before it. The steps share currentAnim, which already
 * describes the new state while the old one's end clip is still playing.
 */
#include "game/items/clicks/ClickActionAnimationChanger.h"

#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/sound/SoundManager.h"

#include <algorithm>
#include <utility>

using SoundSystem::AudioClipName;

namespace VidorudIvode {

void ClickActionAnimationChanger::ChangeInfo::Fields(engine::FieldVisitor& f)
{
    f("AnimName", animName);
    f("Loop", loop);
}

void ClickActionAnimationChanger::Fields(engine::FieldVisitor& f)
{
    ClickActionStateChanger::Fields(f);
    f("animController", animController);
    f("trackIndex", trackIndex);
    f("objectStates", objectStates);
}

void ClickActionAnimationChanger::ExecuteStateChangeActions(bool playerClicked)
{
    ClickActionStateChanger::ExecuteStateChangeActions(playerClicked);
    // Without an entry for the state, or without a controller, the track keeps whatever it is
    // playing.
    const ChangeInfo* state = EntryOfState(objectStates);
    if (!state || !animController)
        return;
    if (state->animName.empty())
        animController->SetEmptyAnimation(trackIndex);
    else
        animController->SetAnimation(state->animName, trackIndex).SetLoop(state->loop);
}

void ClickActionAnimationChangerWithTransition::AnimInfo::Fields(engine::FieldVisitor& f)
{
    f("ClickState", clickState);
    f("EndAnim", endAnim);
    f("LoopAnim", loopAnim);
    f("StartAnim", startAnim);
    f("StartSound", startSound);
    f("EndSound", endSound);
}

void ClickActionAnimationChangerWithTransition::Fields(engine::FieldVisitor& f)
{
    ClickActionStateChanger::Fields(f);
    f("animController", animController);
    f("trackIndex", trackIndex);
    f("animsInfo", animsInfo);
}

void ClickActionAnimationChangerWithTransition::ExecuteStateChangeActions(bool playerClicked)
{
    ClickActionStateChanger::ExecuteStateChangeActions(playerClicked);
    if (!animController)
        return;
    // States may be left out of the list. With entries for 0 and 2, a change from 0 to 1 finds
    // nothing: state 0's end clip plays, then Enter clears the track.
    const auto target = std::ranges::find(animsInfo, CurrentState(), &AnimInfo::clickState);
    // currentAnim has to be replaced before PlayThen runs, because an empty end clip calls Enter
    // at once and Enter reads it. The old clips live on in the local copy.
    const auto left = std::exchange(currentAnim, target != animsInfo.end() ? std::optional(*target) : std::nullopt);
    // On the first change, or when the previous state had no entry, there is nothing to play out.
    if (!left)
        return Enter();
    PlaySound(left->endSound);
    PlayThen(left->endAnim, &ClickActionAnimationChangerWithTransition::Enter);
}

void ClickActionAnimationChangerWithTransition::Enter()
{
    if (!currentAnim)
        return animController->SetEmptyAnimation(trackIndex);
    PlaySound(currentAnim->startSound);
    PlayThen(currentAnim->startAnim, &ClickActionAnimationChangerWithTransition::Loop);
}

void ClickActionAnimationChangerWithTransition::Loop()
{
    animController->SetAnimation(currentAnim->loopAnim, trackIndex).SetLoop(true);
}

void ClickActionAnimationChangerWithTransition::PlayThen(const std::string& anim,
                                                         void (ClickActionAnimationChangerWithTransition::*next)())
{
    // An empty name skips a step without breaking the chain: with no end or start clip, a change
    // goes straight to the loop within the same call.
    if (anim.empty())
        return (this->*next)();
    animController->SetAnimation(anim, trackIndex).SetOnComplete(this, [this, next](engine::TrackEntry&) {
        (this->*next)();
    });
}

void ClickActionAnimationChangerWithTransition::PlaySound(AudioClipName name)
{
    // The sound comes from this object's position, not the controller's. None, or a missing sound
    // manager, means silence.
    if (auto* sounds = SoundSystem::SoundManager::Instance(); sounds && name != AudioClipName::None)
        sounds->PlaySoundSpatial(name, GetTransform().Position().XY());
}

} // namespace VidorudIvode
