/*
 * Each click steps an index through a list of places, tweens the object to the new one and plays
 * the clip with the same index. The index, the tween and the sound id are kept between clicks, so
 * that a new move can replace the one still under way.
 */
#include "game/effects/motion/MovePositionEffect.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/sound/SoundManager.h"

using engine::Tween;

namespace VidorudIvode {

void MovePositionEffect::Fields(engine::FieldVisitor& f)
{
    f("clickHandler", clickHandler);
    f("objectToMove", objectToMove);
    f("movePositions", movePositions);
    f("moveDuration", moveDuration);
    f("audioClips", audioClips);
}

void MovePositionEffect::Validate()
{
    if (!clickHandler)
        clickHandler = GetInChildren<ClickHandler>(true);
}

void MovePositionEffect::Started()
{
    if (clickHandler)
        clickHandler->OnClick.Add(this, &MovePositionEffect::OnClick);
}

void MovePositionEffect::OnClick()
{
    if (movePositions.empty() || !objectToMove)
        return;
    // Index 0 counts as the place where the object already is: with three places the clicks lead
    // to 1, 2, 0.
    currentPositionIndex = (currentPositionIndex + 1) % movePositions.size();
    Tween::Cancel(moveTweenId);
    // An empty entry still takes up a click and plays its sound, but nothing moves.
    if (const auto& place = movePositions[currentPositionIndex])
        moveTweenId =
            Tween::Move(*objectToMove, place->GetTransform().Position(), moveDuration).Ease(engine::Ease::InOutQuad);
    PlayMoveSound();
}

void MovePositionEffect::PlayMoveSound()
{
    auto* sounds = SoundSystem::SoundManager::Instance();
    if (!sounds)
        return;
    sounds->StopSound(audioSourceId);
    audioSourceId.clear();
    // The clip list may be shorter than the places; those beyond it are silent.
    if (currentPositionIndex < audioClips.size())
        audioSourceId = sounds->PlaySoundSpatial(audioClips[currentPositionIndex], GetObject())->Id();
}

} // namespace VidorudIvode
