/*
 * Runs a speaker whose door and looping animation work only after a cable has been plugged in.
 * DJBoothSecret watches the socket and activates the speaker, either for a cable found there at
 * the start or for one placed later. Click states then open and shut the door, which swaps the
 * colliders and hides or shows the contents. Three flags decide what is seen: the active animation
 * plays only while the speaker is activated, wanted and shut.
 */
#include "game/locations/park/music/DJBoothSpecialSpeaker.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void DJBoothSpecialSpeaker::Fields(engine::FieldVisitor& f)
{
    f("skeletonAnimation", skeletonAnimation);
    f("openAnimation", openAnimation);
    f("activeAnimation", activeAnimation);
    f("overlapInteraction", overlapInteraction);
    f("closedDoorCollider", closedDoorCollider);
    f("openDoorCollider", openDoorCollider);
    f("clickActionStateChanger", clickActionStateChanger);
    f("insideContainer", insideContainer);
    f.Shown("activated", activated);
    f.Shown("open", open);
}

void DJBoothSpecialSpeaker::Created()
{
    overlapInteraction->BlockInteraction = true;
    clickActionStateChanger->OnClickStateChanged.Add(this, &DJBoothSpecialSpeaker::OnClickStateChanged);
}

void DJBoothSpecialSpeaker::OnClickStateChanged(int state, bool)
{
    // Other states are logged and leave the door as it was.
    if (state != 0 && state != 1)
        return engine::LogError("DJBoothSpecialSpeaker: Invalid click state: {}", state);
    // A tap without the cable saves state 1 too: the contents must be hidden after that is restored.
    state == 1 && activated ? Open() : Close();
}

void DJBoothSpecialSpeaker::Open()
{
    if (!activated)
        return;
    SetOpen(true);
    skeletonAnimation->GetTracks().Play(0, openAnimation);
    insideContainer->RemoveDisableStateFromItemsInside(ItemDisableType::DisableObject, GetObject());
}

void DJBoothSpecialSpeaker::Close()
{
    SetOpen(false);
    skeletonAnimation->GetTracks().FadeOut(0, 0);
    insideContainer->AddDisableStateToItemsInside(ItemDisableType::DisableObject, GetObject());
    // Opening uses track 0 as well, so the active animation has to be started again here.
    // SetOpen(false) must come first, because PlayActiveAnimation plays nothing while open is
    // true.
    if (active)
        PlayActiveAnimation();
}

void DJBoothSpecialSpeaker::SetOpen(bool isOpen)
{
    open = isOpen;
    // One of the two door colliders is on at a time, and the inside can be reached only through
    // the open door.
    closedDoorCollider->GetObject().SetActive(!isOpen);
    openDoorCollider->GetObject().SetActive(isOpen);
    overlapInteraction->BlockInteraction = !isOpen;
}

void DJBoothSpecialSpeaker::PlayActiveAnimation()
{
    // The wish is stored even if nothing can play yet; Close and ToggleSpeakerActivated call this
    // again when the door or the cable changes.
    active = true;
    if (activated && !open)
        skeletonAnimation->GetTracks().Play(0, activeAnimation, true);
}

void DJBoothSpecialSpeaker::StopActiveAnimation()
{
    active = false;
    // With the door open, track 0 holds the open animation, which must not be faded out.
    if (activated && !open)
        skeletonAnimation->GetTracks().FadeOut(0, 0);
}

void DJBoothSpecialSpeaker::ToggleSpeakerActivated(bool enabled)
{
    activated = enabled;
    overlapInteraction->BlockInteraction = !enabled;
    // The flag has to be set before this, since Open returns at once while activated is false.
    if (enabled)
        clickActionStateChanger->SetClickState(1, false);
    if (activated && active)
        PlayActiveAnimation();
}

void DJBoothSecret::Fields(engine::FieldVisitor& f)
{
    f("cablePlacementSpot", cablePlacementSpot);
    f("specialSpeaker", specialSpeaker);
}

void DJBoothSecret::Created() { cablePlacementSpot->OnItemPlaced.Add(this, &DJBoothSecret::OnCablePlaced); }

void DJBoothSecret::Started()
{
    const ItemsContainer& socket = *cablePlacementSpot->GetItemsContainer();
    // The secret is reported only on a placement, so a cable found here activates the speaker
    // without a report.
    if (!socket.HasItemsInside())
        return;
    specialSpeaker->ToggleSpeakerActivated(true);
    socket.GetItems().front()->AddDisableState(ItemDisableType::DisableBoth, GetObject());
}

void DJBoothSecret::OnCablePlaced(ItemBase& cable)
{
    specialSpeaker->ToggleSpeakerActivated(true);
    cable.AddDisableState(ItemDisableType::DisableDragging, GetObject());
    RuvuDiverAnalytics::ReportSecret(RuvuDiverAnalytics::Stats::FIXED_DJ_BOOTH);
}

} // namespace VidorudIvode
