/*
 * Drives a monitor both from the player's clicks and from what lies in the stretcher bay. The
 * bay's container reports what comes and goes, and while a stretcher is there its own container is
 * watched too, through patientSpot. Changes end in Show, which stores the screen as the click
 * state and then plays it, so that the two stay in step. Started plays the stored screen,
 * subscribes, and then treats an item already in the bay as if it had just been placed.
 */
#include "game/locations/hospital/rooftop/MedicopterTVController.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

namespace {

/// An avatar, or a stretcher with one on it.
bool IsOrCarriesPatient(const ItemBase& item)
{
    // An item without this action is judged itself, so an avatar lying directly in the bay counts
    // as well. A stretcher with nothing on it gives null and so no patient.
    const auto* stretcher = item.GetActionOfType<ActionStretcherPatientSpot>();
    const ItemBase* lying = stretcher ? FirstItemIn(stretcher->PatientContainer()) : &item;
    return lying && lying->IsAvatar();
}

} // namespace

void ActionStretcherPatientSpot::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("placementSpecificSpot", placementSpecificSpot);
}

ItemsContainer& ActionStretcherPatientSpot::PatientContainer() const
{
    return *placementSpecificSpot->GetItemsContainer();
}

void MedicopterTVController::Fields(engine::FieldVisitor& f)
{
    ClickActionStateChanger::Fields(f);
    f("skeletonAnimation", skeletonAnimation);
    f("idleAnimation", idleAnimation);
    f("heartbeatAnimation", heartbeatAnimation);
    f("stretcherPlacement", stretcherPlacement);
}

void MedicopterTVController::Started()
{
    ClickActionStateChanger::Started();
    Play(static_cast<Screen>(CurrentState())); // the restored screen, which stays if the bay is empty
    ItemsContainer* bay = stretcherPlacement ? stretcherPlacement->GetItemsContainer() : nullptr;
    if (!bay)
        return;
    bay->OnItemPlaced.Add(this, &MedicopterTVController::OnStretcherPlaced);
    bay->OnItemRemoved.Add(this, &MedicopterTVController::OnStretcherRemoved);
    // This item may have been placed before the subscription above, so the handler is called by
    // hand. It also replaces the restored screen with Idle or Heartbeat.
    if (ItemBase* stretcher = FirstItemIn(*bay))
        OnStretcherPlaced(*stretcher);
}

void MedicopterTVController::OnStretcherPlaced(ItemBase& stretcher)
{
    // The comparison keeps a stretcher that is reported twice from being subscribed twice, which
    // would run the patient handlers twice for one change.
    if (const auto* spot = stretcher.GetActionOfType<ActionStretcherPatientSpot>();
        spot && patientSpot != &spot->PatientContainer()) {
        patientSpot = spot->PatientContainer();
        patientSpot->OnItemPlaced.Add(this, &MedicopterTVController::OnPatientPlaced);
        patientSpot->OnItemRemoved.Add(this, &MedicopterTVController::OnPatientRemoved);
    }
    Show(IsOrCarriesPatient(stretcher) ? Screen::Heartbeat : Screen::Idle);
}

void MedicopterTVController::OnStretcherRemoved(ItemBase&)
{
    // The handlers are removed while the reference still exists. Otherwise a patient moving on or
    // off this stretcher elsewhere would go on switching the screen. The reference is empty if the
    // item had no patient spot.
    if (patientSpot) {
        patientSpot->OnItemPlaced.RemoveAll(this);
        patientSpot->OnItemRemoved.RemoveAll(this);
    }
    patientSpot = nullptr;
    Show(Screen::Idle);
}

void MedicopterTVController::OnPatientPlaced(ItemBase& item)
{
    // Other items laid on the stretcher leave the screen alone, while a patient turns it on even
    // from Off.
    if (item.IsAvatar())
        Show(Screen::Heartbeat);
}

void MedicopterTVController::OnPatientRemoved(ItemBase& item)
{
    if (item.IsAvatar())
        Show(Screen::Idle);
}

bool MedicopterTVController::HasPatient() const
{
    const ItemsContainer* bay = stretcherPlacement ? stretcherPlacement->GetItemsContainer() : nullptr;
    const ItemBase* item = bay ? FirstItemIn(*bay) : nullptr;
    return item && IsOrCarriesPatient(*item);
}

void MedicopterTVController::ExecuteClickAction()
{
    // With a patient, clicks lead from Off to Heartbeat, then to Idle, then to Off. Without one
    // they switch between Off and Idle.
    const auto screen = static_cast<Screen>(CurrentState());
    if (screen == Screen::Off)
        Show(HasPatient() ? Screen::Heartbeat : Screen::Idle);
    else if (screen == Screen::Idle)
        Show(Screen::Off);
    else if (screen == Screen::Heartbeat && HasPatient())
        Show(Screen::Idle);
}

void MedicopterTVController::Show(Screen screen)
{
    SetClickState(static_cast<int>(screen), false);
    Play(screen);
}

void MedicopterTVController::Play(Screen screen)
{
    if (!skeletonAnimation)
        return;
    // The old clip is cleared and the slots are reset for every screen, so nothing it changed in
    // them stays visible, and Off needs no clip of its own.
    skeletonAnimation->GetTracks().Clear(0);
    skeletonAnimation->ResetSlots();
    // Off picks the idle clip here too, but the test below keeps it from playing.
    const std::string& clip = screen == Screen::Heartbeat ? heartbeatAnimation : idleAnimation;
    if (screen != Screen::Off && !clip.empty())
        skeletonAnimation->GetTracks().Play(0, clip, true);
}

} // namespace VidorudIvode
