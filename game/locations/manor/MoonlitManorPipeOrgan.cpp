/*
 * Turns the organ's click state into music and animation: state 1 starts the music book, the
 * organ's clip and the ghost's active loop, and state 0 undoes this. The organ has no flag of its
 * own for playing, as the state changer holds the state and the music book decides whether a tune
 * is heard.
 */
#include "game/locations/manor/MoonlitManorPipeOrgan.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/locations/manor/MoonlitManorMusicBook.h"

#include <array>

namespace VidorudIvode {

void MoonlitManorPipeOrgan::Fields(engine::FieldVisitor& f)
{
    f("organStateChanger", organStateChanger);
    f("musicBook", musicBook);
    f("ghostAnimationsController", ghostAnimationsController);
    f("ghostIdleAnimation", ghostIdleAnimation);
    f("ghostActiveAnimation", ghostActiveAnimation);
    f("organAnimationsController", organAnimationsController);
    f("organPlayAnimation1", organPlayAnimation1);
    f("organPlayAnimation2", organPlayAnimation2);
    f("organPlayAnimation3", organPlayAnimation3);
}

void MoonlitManorPipeOrgan::Created()
{
    organStateChanger->OnClickStateChanged.Add(this, &MoonlitManorPipeOrgan::OnStateChanged);
}

void MoonlitManorPipeOrgan::OnStateChanged(int state, bool playerClicked)
{
    if (state == 1)
        return StartPlaying();
    // Any other state is logged and leaves music and clips untouched.
    if (state != 0)
        return engine::LogError("Invalid organ state: {}", state);
    // A player's tap fades the tune out, while a state set in another way cuts it at once.
    musicBook->StopPlayingMusic(!playerClicked);
    organAnimationsController->SetEmptyAnimation(0);
    ghostAnimationsController->SetAnimation(ghostIdleAnimation, 0).SetLoop(true);
}

void MoonlitManorPipeOrgan::StartPlaying()
{
    musicBook->StartPlayingMusic();
    const std::array clips{&organPlayAnimation1, &organPlayAnimation2, &organPlayAnimation3};
    // Page 0 picks organPlayAnimation1 and page 2 organPlayAnimation3. The page is read just once
    // here, so turning it later changes the tune but not the clip. For a page outside 0 to 2 the
    // organ's clip stays as it was, and the ghost still plays.
    if (const int page = musicBook->CurrentSheet(); page >= 0 && page < std::ssize(clips))
        organAnimationsController->SetAnimation(*clips[static_cast<size_t>(page)], 0).SetLoop(true);
    else
        engine::LogError("Invalid sheet index: {}", page);
    ghostAnimationsController->SetAnimation(ghostActiveAnimation, 0).SetLoop(true);
}

} // namespace VidorudIvode
