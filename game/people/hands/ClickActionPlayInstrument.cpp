/*
 * Plays a short phrase of an instrument on a tap and ends it after a fixed time. A new tap, the
 * timer and switching off all go through CancelClickAction, so a phrase is stopped before the next
 * one starts.
 */
#include "game/people/hands/ClickActionPlayInstrument.h"

#include "engine/time/Tween.h"
#include "game/items/ItemBase.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/people/hands/MusicInstrumentController.h"
#include "game/sound/SoundManager.h"

#include <utility>

using engine::Tween;
using SoundSystem::SoundManager;

namespace VidorudIvode {

namespace {

constexpr float kPhraseSeconds = 1.7f; // most of a bar

} // namespace

bool ClickActionPlayInstrument::IsPlayedByHolder() const
{
    const auto* holder = GetInParents<SavableAvatar>();
    return holder && MusicInstrumentController::IsPlaying(holder->OriginalID());
}

void ClickActionPlayInstrument::ExecuteClickAction()
{
    CancelClickAction();
    if (IsPlayedByHolder())
        return;
    // The first animation that yields a sound id wins, and the later ones are skipped. The cancel
    // above has emptied the id, without which a second tap would start nothing.
    for (const engine::Ref<AnimationData>& use : GetInParents<ItemBase>()->InteractionAnimations())
        if (use && soundId.empty())
            soundId = MusicInstrumentController::StartPhrase(use->GetAnimationName(), GetObject());
    stopTweenId = Tween::Call(*this, kPhraseSeconds, [this] { CancelClickAction(); });
}

void ClickActionPlayInstrument::CancelClickAction()
{
    Tween::Cancel(stopTweenId);
    if (SoundManager* sounds = SoundManager::Instance())
        sounds->StopSound(std::exchange(soundId, {}));
}

} // namespace VidorudIvode
