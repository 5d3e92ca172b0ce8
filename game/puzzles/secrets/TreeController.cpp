/*
 * Opens and shuts a tree's door according to whether its swings are taken. Swing events lead to
 * OpenDoor, CloseDoor or SetDoorClosed, which read the clip on the door's track and start the next
 * one. The follow-up hangs on that clip's completion: opening ends in SetDoorOpen, closing in
 * SetDoorClosed, a shake in the closed idle. The space behind the door and the clicks on the door
 * are switched along the way, and the first opening during play also glides the camera there.
 */
#include "game/puzzles/secrets/TreeController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Time.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/drag/ScrollController.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"
#include "services/base/Kivorra.h"
#include "services/base/SavedData.h"

#include <algorithm>
#include <cmath>

using engine::Ref;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

namespace {

// Separate tracks let the leaves flutter without replacing the door's clip, which IsDoorPlaying
// reads as the door's state.
constexpr int LEAVES_TRACK = 0;
constexpr int DOOR_TRACK = 1;

constexpr std::string_view CLICK_ANIM_NAME = "00_flutter";
constexpr std::string_view IDLE_CLOSED_ANIM_NAME = "01_idle_closed";
constexpr std::string_view IDLE_OPEN_ANIM_NAME = "01_idle_open";
constexpr std::string_view OPEN_ANIM_NAME = "01_open";
constexpr std::string_view CLOSE_ANIM_NAME = "01_close";
constexpr std::string_view SHAKE_ANIM_NAME = "01_shake";

constexpr const char* CAMERA_SCROLL_SAVE_KEY = "verur_evez_tree_door_camera_scrolled";
constexpr const char* DISCOVERY_STAT = "main_area_unlocked_tree_doors";

} // namespace

void TreeController::Fields(engine::FieldVisitor& f)
{
    f("animControl", animControl);
    f("clickHandler", clickHandler);
    f("doorClickHandler", doorClickHandler);
    f("swingsContainers", swingsContainers);
    f("overlapInteraction", overlapInteraction);
    f("treeItemsContainer", treeItemsContainer);
    f("scrollSpeed", scrollSpeed);
    f("cameraMoveTarget", cameraMoveTarget);
}

void TreeController::Created()
{
    clickHandler->OnClick.Add(this, &TreeController::OnTreeClicked);
    doorClickHandler->OnClick.Add(this, &TreeController::OnDoorClicked);
    for (const Ref<ItemsContainer>& swing : swingsContainers) {
        swing->OnItemPlacedViaSave.Add(this, &TreeController::OnItemPlacedOnSwing);
        swing->OnItemRemoved.Add(this, &TreeController::OnItemRemovedFromSwing);
    }
}

void TreeController::Started()
{
    if (IsDoorPlaying({})) // no restored item has decided yet
        SetDoorClosed();
}

bool TreeController::IsDoorPlaying(std::string_view clip) const
{
    return animControl->GetAnimationName(DOOR_TRACK) == clip;
}

bool TreeController::AreAllSwingsTaken() const
{
    // A missing swing counts as not taken, so the door stays shut; an empty list counts as all
    // taken.
    return std::ranges::all_of(swingsContainers,
                               [](const Ref<ItemsContainer>& swing) { return swing && swing->HasItemsInside(); });
}

void TreeController::OnTreeClicked()
{
    animControl->SetAnimation(CLICK_ANIM_NAME, LEAVES_TRACK);
    SoundSystem::PlayAt(AudioClipName::SFX_TreeLeavesRustling, *this);
}

void TreeController::OnDoorClicked()
{
    // Clicks during the opening or closing clip are ignored, since a shake would replace that clip
    // and its completion.
    if (IsDoorPlaying(IDLE_CLOSED_ANIM_NAME) || IsDoorPlaying(SHAKE_ANIM_NAME))
        Shake();
}

void TreeController::OnItemPlacedOnSwing(ItemBase&, bool onSceneStart)
{
    // With three swings filled one after another, the first item puts the door in the closed idle,
    // the second finds that clip playing and shakes the door, and the third opens it.
    if (AreAllSwingsTaken())
        OpenDoor(onSceneStart);
    else
        SetDoorClosed();
}

void TreeController::OnItemRemovedFromSwing(ItemBase&)
{
    // A swing that still holds another item keeps the door open, and items that leave while the
    // tree is being destroyed start no clip.
    if (!AreAllSwingsTaken() && !IsBeingDestroyed())
        CloseDoor();
}

void TreeController::OpenDoor(bool onSceneStart)
{
    if (IsDoorPlaying(OPEN_ANIM_NAME) || IsDoorPlaying(IDLE_OPEN_ANIM_NAME))
        return;
    animControl->SetAnimation(OPEN_ANIM_NAME, DOOR_TRACK).SetOnComplete(this, [this](engine::TrackEntry&) {
        SetDoorOpen();
    });
    SoundSystem::PlayAt(AudioClipName::SFX_TreeDoorOpen, *this);

    // Read before ReportSecret below reports the same stat, or the first opening could pass for a
    // known one.
    const bool isKnown = Kivorra::SavedData::GetInt(CAMERA_SCROLL_SAVE_KEY) == 1 ||
                         RuvuDiverAnalytics::RuvuDiverWrapper::WasOnceEventSent(DISCOVERY_STAT);
    // The key is written as soon as the glide starts, so a glide that is cut short is not
    // repeated.
    if (!onSceneStart && !isKnown) {
        StartRoutine(GlideCameraToDoor());
        Kivorra::SavedData::SetInt(CAMERA_SCROLL_SAVE_KEY, 1);
    }
    RuvuDiverAnalytics::ReportSecret(DISCOVERY_STAT);
}

void TreeController::CloseDoor()
{
    if (IsDoorPlaying(CLOSE_ANIM_NAME) || IsDoorPlaying(IDLE_CLOSED_ANIM_NAME) || IsDoorPlaying(SHAKE_ANIM_NAME)) {
        SetInsideReachable(false); // the shake replaces a closing clip, and with it its completion
        return Shake();
    }
    animControl->SetAnimation(CLOSE_ANIM_NAME, DOOR_TRACK).SetOnComplete(this, [this](engine::TrackEntry&) {
        SetDoorClosed();
    });
    SoundSystem::PlayAt(AudioClipName::SFX_TreeDoorClose, *this);
}

void TreeController::SetDoorOpen()
{
    SetInsideReachable(true);
    animControl->SetAnimation(IDLE_OPEN_ANIM_NAME, DOOR_TRACK);
    SetDoorClickable(false);
}

void TreeController::SetDoorClosed()
{
    SetInsideReachable(false);
    // The door is already shut, so an item that does not complete the set is answered with a
    // shake.
    if (IsDoorPlaying(IDLE_CLOSED_ANIM_NAME))
        Shake();
    else
        PlayIdleClosed();
}

void TreeController::SetInsideReachable(bool reachable)
{
    SetAllInsideDisabled(*treeItemsContainer, ItemDisableType::DisableBoth, GetObject(), !reachable);
    overlapInteraction->BlockInteraction = !reachable;
}

void TreeController::SetDoorClickable(bool clickable)
{
    doorClickHandler->BlockClick = !clickable;
    doorClickHandler->SetBoundsActive(clickable);
}

void TreeController::Shake()
{
    animControl->SetAnimation(SHAKE_ANIM_NAME, DOOR_TRACK).SetOnComplete(this, [this](engine::TrackEntry&) {
        PlayIdleClosed();
    });
    SoundSystem::PlayAt(AudioClipName::SFX_WoodenDoorRattle, *this);
}

void TreeController::PlayIdleClosed()
{
    // Clicks on the door, which SetDoorOpen switched off, come back only after the idle clip has
    // played through.
    animControl->SetAnimation(IDLE_CLOSED_ANIM_NAME, DOOR_TRACK).SetOnComplete(this, [this](engine::TrackEntry&) {
        SetDoorClickable(true);
    });
}

engine::Routine TreeController::GlideCameraToDoor()
{
    const Ref<ScrollController> scroll = ScrollController::Instance();
    scroll->SetBlockScrolling(true);
    const float target = cameraMoveTarget->GetTransform().Position().x;
    float x = scroll->GetCameraXPos();
    // Leaving the scroll bounds also ends the glide, so a target beyond them cannot keep scrolling
    // blocked.
    while (std::abs(x - target) > 0.01f && !scroll->IsOutOfBounds(x)) {
        const float step = scrollSpeed * engine::Time::Delta();
        // The clamp stops the last step at the target: at 20 units a second and 0.02 seconds a
        // frame the step is 0.4, so a target 1 unit away is reached through 0.4, 0.8 and 1.0.
        x += std::clamp(target - x, -step, step);
        scroll->SetCameraXPos(x);
        co_await engine::NextFrame();
    }
    scroll->SetBlockScrolling(false);
}

} // namespace VidorudIvode
