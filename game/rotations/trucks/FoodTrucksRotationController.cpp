/*
 * Works out which food truck stands in the park and carries out a change. If server time is ready
 * at creation, a change is applied to the records before the room is restored; otherwise the last
 * stored truck is shown until the time arrives. Once the items are loaded, a change must also
 * unload the old truck's live contents and load the new ones. Server time and regained focus both
 * lead to TryUpdateTruckRotation, which detects the change, applies it, and stores the day so that
 * it is not applied twice.
 */
#include "game/rotations/trucks/FoodTrucksRotationController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/analytics/Discoveries.h"
#include "game/core/ServerTimeWrapper.h"
#include "game/rotations/DropArea.h"
#include "game/rotations/trucks/DigitalNumber.h"
#include "game/rotations/trucks/FoodTruckController.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/SavableStaticContainer.h"
#include "game/saving/shipped/DefaultItemsLoader.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <string_view>
#include <utility>

namespace VidorudIvode {

namespace {

// The order must match that of `trucks`, since one index is used for both. The names also form the
// analytics labels and the keys of the stored counts, so renaming one starts its count afresh.
constexpr std::array<std::string_view, 3> truckNames = {"corn_dog_truck", "soda_truck", "boba_truck"};

void SetActive(const std::vector<engine::Ref<engine::Object>>& objects, bool active)
{
    for (const engine::Ref<engine::Object>& object : objects)
        object->SetActive(active);
}

} // namespace

void FoodTrucksRotationController::Fields(engine::FieldVisitor& f)
{
    f("trucks", trucks);
    f("daysBetweenRotations", daysBetweenRotations);
    f("daysLeftCounter", daysLeftCounter);
    f("activeTimerVisuals", activeTimerVisuals);
    f("noInternetTimerVisuals", noInternetTimerVisuals);
    f("dropAreaFrom", dropAreaFrom);
    f("dropAreaTo", dropAreaTo);
}

void FoodTrucksRotationController::Validate()
{
    // TruckAt needs at least one truck to clamp to, and RotateFoodTrucks needs a name for each.
    if (trucks.empty() || trucks.size() > truckNames.size())
        engine::LogError("There must be between 1 and {} food trucks", truckNames.size());
}

/// Runs before the room is restored, so that with server time at hand a change only has to rewrite records.
void FoodTrucksRotationController::Created()
{
    // The table must be filled before anything looks up a day's truck, and the stored dates loaded
    // before a change can be detected.
    rotationData.InitializeTruckIndexByDayArray(daysBetweenRotations, static_cast<int>(trucks.size()));
    rotationData.LoadData();
    if (ServerTimeWrapper::IsServerTimeReady()) {
        DefaultItemsLoader::TryCopyDefaultData(GetScene().Name()); // a pending reset must not undo the change
        OnServerTimeReady();
    } else {
        // Shows the truck stored by the last update that had server time, or the first truck if
        // nothing is stored.
        ActivateFoodTruckByIndex(rotationData.LastTruckIndex);
        UpdateTruckTimer();
    }
}

void FoodTrucksRotationController::Started()
{
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &FoodTrucksRotationController::OnItemsLoaded);
}

void FoodTrucksRotationController::OnItemsLoaded()
{
    // Set before subscribing, so that an update from server time treats the contents as live.
    areItemsLoaded = true;
    // A change made in Created could not put the clothes into the room yet, so they have waited in
    // the member until now.
    DropVendorClothes();
    ServerTimeWrapper::OnServerTimeReady().Subscribe(this, &FoodTrucksRotationController::OnServerTimeReady);
}

void FoodTrucksRotationController::OnServerTimeReady()
{
    rotationData.UpdateTimeFromServer();
    TryUpdateTruckRotation();
}

/// The day stays that of the server's last answer.
void FoodTrucksRotationController::Focused(bool focused)
{
    if (!focused || !rotationData.IsServerTimeInitialized)
        return;
    rotationData.InitializeDates();
    TryUpdateTruckRotation();
}

void FoodTrucksRotationController::TryUpdateTruckRotation()
{
    rotationData.UpdateCurrentTrucksIndex();
    const bool hasRotated = rotationData.TryToDetectTrucksRotation();
    // A swap is needed even if the same truck is shown again: after a whole cycle away, hasRotated
    // is true and its contents have to be reset. It is also needed if the truck shown without
    // server time was not today's.
    const bool swapsContents =
        areItemsLoaded && (hasRotated || shownTruck.Get() != &TruckAt(rotationData.CurrentTruckIndex));
    // Must come before RotateFoodTrucks, which works on records and would otherwise miss what is
    // still live in the room.
    if (swapsContents)
        shownTruck->Unload();
    if (hasRotated)
        RotateFoodTrucks();
    // This reassigns shownTruck, so Unload above acts on the old truck and Load below on the new
    // one.
    ActivateFoodTruckByIndex(rotationData.CurrentTruckIndex);
    if (swapsContents)
        shownTruck->Load();
    UpdateTruckTimer();
    rotationData.SaveLoginData();
}

void FoodTrucksRotationController::RotateFoodTrucks()
{
    const std::string_view name = truckNames[static_cast<size_t>(rotationData.CurrentTruckIndex)];
    // The stored count is raised only at the end of this function, hence the added one: the first
    // change to soda reports "food_truck_changed_to_soda_truck_1_times".
    RuvuDiverAnalytics::ReportLimitedUse(fmt::format("{}{}_{}_times", FOOD_TRUCK_ROTATION_ANALYTICS_LABEL_PREFIX, name,
                                                     FoodTrucksRotationData::GetRotationCount(name) + 1));
    const FoodTruckController& truck = TruckAt(rotationData.CurrentTruckIndex);
    // One call serves every truck, because the list of seated avatars is shared. It is made on the
    // arriving truck so that its vendor is the one left alone.
    truck.SendAvatarsHome();
    for (const engine::Ref<FoodTruckController>& each : trucks)
        each->ReturnLeftBehind(DropArea::Between(*dropAreaFrom, *dropAreaTo), areItemsLoaded);
    // Has to follow the loop above, since restocking rewrites the record from which the player's
    // things are taken.
    vendorClothes = truck.ResetTruckData(areItemsLoaded);
    if (areItemsLoaded)
        DropVendorClothes();
    // Changes the date in memory only; ActivateFoodTruckByIndex stores it through SaveData.
    rotationData.UpdateRotationData();
    FoodTrucksRotationData::SaveRotationCountData(name);
}

void FoodTrucksRotationController::DropVendorClothes()
{
    // The member is emptied before the first piece is dropped, so a second call drops nothing.
    for (const DressUpItemData& piece : std::exchange(vendorClothes, {}))
        DropArea::Between(*dropAreaFrom, *dropAreaTo).DropGarment(piece);
}

FoodTruckController& FoodTrucksRotationController::TruckAt(int index) const
{
    // With three trucks, a stored index of 5 gives the last one and -1 the first.
    return *trucks[static_cast<size_t>(std::clamp(index, 0, static_cast<int>(trucks.size()) - 1))];
}

SavableStaticContainer& FoodTrucksRotationController::CurrentTruckSavableContainer() const
{
    return shownTruck->GetSavableStaticContainer();
}

void FoodTrucksRotationController::ActivateFoodTruckByIndex(int index)
{
    shownTruck = &TruckAt(index);
    for (const engine::Ref<FoodTruckController>& truck : trucks)
        truck->GetObject().SetActive(truck == shownTruck);
    CurrentTruckSavableContainer().EnableAutoLoad();
    rotationData.SaveData();
}

void FoodTrucksRotationController::UpdateTruckTimer() const
{
    SetActive(activeTimerVisuals, rotationData.IsServerTimeInitialized);
    SetActive(noInternetTimerVisuals, !rotationData.IsServerTimeInitialized);
    if (!rotationData.IsServerTimeInitialized)
        return engine::LogWarning("Server time is not initialized, cannot update truck timer.");
    // The digits start at one day, so 3 days left selects index 2. A result of 0, when no other
    // truck is coming, becomes -1 and shows no digit.
    daysLeftCounter->SetActiveDigit(rotationData.GetDaysLeftToNextTruck() - 1);
}

} // namespace VidorudIvode
