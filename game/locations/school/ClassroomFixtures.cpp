/*
 * Runs a pull-down screen and a picture that lights up when tapped. For the screen, a tap or a
 * pull of the cord goes to the state changer, whose event then starts the movement; a change not
 * made by the player puts the parts in place without animation. Chained tweens carry the screen
 * over its two legs and lift the block on input. The picture uses one delayed call to go dark
 * again.
 */
#include "game/locations/school/ClassroomFixtures.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/Switches.h"
#include "game/core/TransformExtensions.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/sound/Sounds.h"

#include <utility>

using engine::Ease;
using engine::Object;
using engine::Ref;
using engine::Tween;

namespace VidorudIvode {

// ProjectorController

namespace {

void SnapTo(const Ref<Object>& part, const Ref<Object>& marker)
{
    // Positions are local, so a part and its marker need parents that share the same frame of
    // reference.
    TransformExtensions::SetLocalPosition(part->GetTransform(), marker->GetTransform().LocalPosition());
}

Tween SlideTo(const Ref<Object>& part, const Ref<Object>& marker, float seconds)
{
    return Tween::MoveLocal(*part, marker->GetTransform().LocalPosition(), seconds);
}

} // namespace

void ProjectorController::Fields(engine::FieldVisitor& f)
{
    f("stateChanger", stateChanger);
    f("projectorHandle", projectorHandle);
    f("projectorBg", projectorBg);
    f("startPos", startPos);
    f("midPos", midPos);
    f("endPos", endPos);
    f("startMidMoveDuration", startMidMoveDuration);
    f("midEndMoveDuration", midEndMoveDuration);
    f("midEndStuckMoveDuration", midEndStuckMoveDuration);
    f("disableClickHandlers", disableClickHandlers);
    f("cord", cord);
}

void ProjectorController::Created()
{
    stateChanger->OnClickStateChanged.Add(this, &ProjectorController::OnStateChangeAction);
    if (!cord)
        return;
    cord->OnPointerDownActions.Add(this, [this](const engine::PointerEvent&) { isCordPulled = false; });
    // Dragging and letting go both count as a pull, so a plain tap on the cord works too. The
    // flag, cleared on touching down, keeps one touch from switching twice.
    cord->OnDragActions.Add(this, [this](const engine::PointerEvent&) { PullCord(); });
    cord->OnPointerUpActions.Add(this, [this](const engine::PointerEvent&) { PullCord(); });
}

void ProjectorController::PullCord()
{
    // The exchange returns the old value, so just the first call of a touch gets through.
    if (!std::exchange(isCordPulled, true))
        stateChanger->HandleClick();
}

void ProjectorController::OnStateChangeAction(int state, bool isPlayerClicked)
{
    const bool isDown = state != 0;
    Tween::CancelAll(*projectorBg); // a running second leg could outlast the roll-up
    Tween::CancelAll(*projectorHandle);
    // A player's change blocks input until a tween lifts the block. Any other change clears it,
    // including one left by a movement that was cancelled just above.
    stateChanger->BlockInteraction = isPlayerClicked;
    if (!isPlayerClicked) {
        // These are the places where PullDown and RollUp end: the screen goes to the end or the
        // start, the handle to the middle or the start.
        SnapTo(projectorBg, isDown ? endPos : startPos);
        SnapTo(projectorHandle, isDown ? midPos : startPos);
    } else if (isDown) {
        PullDown();
    } else {
        RollUp();
    }
    for (const Ref<ClickHandler>& behind : disableClickHandlers)
        if (behind)
            behind->BlockClick = isDown;
}

void ProjectorController::PullDown()
{
    SoundSystem::PlayAt(CLOSING_AUDIO_CLIP, *this);
    const bool sticks = engine::Random::Whole(0, 100) == 99;
    // A pull that sticks slows down towards the middle and then takes the stuck duration for its
    // second leg.
    const Ease ease = sticks ? Ease::OutExpo : Ease::Linear;
    SlideTo(projectorHandle, midPos, startMidMoveDuration).Ease(ease);
    SlideTo(projectorBg, midPos, startMidMoveDuration).Ease(ease).OnComplete(this, [this, sticks] {
        SlideTo(projectorBg, endPos, sticks ? midEndStuckMoveDuration : midEndMoveDuration);
        // Input is free again as soon as the second leg starts, so a tap can roll the screen up
        // while it is still sliding.
        stateChanger->BlockInteraction = false;
    });
}

void ProjectorController::RollUp()
{
    SoundSystem::PlayAt(OPENING_AUDIO_CLIP, *this);
    // The screen first returns alone to the middle, where the handle has stayed, and then both go
    // up together. The block ends with the handle's tween, which lasts as long as the screen's.
    SlideTo(projectorBg, midPos, midEndMoveDuration).OnComplete(this, [this] {
        SlideTo(projectorBg, startPos, startMidMoveDuration).Ease(Ease::OutExpo);
        SlideTo(projectorHandle, startPos, startMidMoveDuration).Ease(Ease::OutExpo).OnComplete(this, [this] {
            stateChanger->BlockInteraction = false;
        });
    });
}

// ScienceWallFrameController

void ScienceWallFrameController::Fields(engine::FieldVisitor& f)
{
    f("clickHandler", clickHandler);
    f("offVisual", offVisual);
    f("onVisual", onVisual);
    f("onDuration", onDuration);
}

void ScienceWallFrameController::Started()
{
    clickHandler->OnClick.Add(this, &ScienceWallFrameController::OnClick);
    SetLit(false);
}

void ScienceWallFrameController::OnClick()
{
    SetLit(true);
    // A tap while the picture is lit restarts the wait. With an onDuration of 3, taps at 0 and 2
    // seconds turn it off at 5, not at 3.
    Tween::Cancel(onTweenId);
    onTweenId = Tween::Call(*this, onDuration, [this] { SetLit(false); });
}

void ScienceWallFrameController::SetLit(bool lit) const
{
    // The two pictures swap, so exactly one is meant to be visible.
    SetShown(onVisual, lit);
    SetShown(offVisual, !lit);
}

} // namespace VidorudIvode
