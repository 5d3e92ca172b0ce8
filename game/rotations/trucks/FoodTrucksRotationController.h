#pragma once

#include "engine/scene/Component.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "game/rotations/trucks/FoodTrucksRotationData.h"
#include "game/saving/Forward.h"

#include <vector>

namespace VidorudIvode {

class DigitalNumber;
class FoodTruckController;

/// Shows the day's food truck in the park, and applies a change since the last visit. See docs/rotations.md.
class FoodTrucksRotationController final : public engine::Component {
public:
    static constexpr const char* FOOD_TRUCK_ROTATION_ANALYTICS_LABEL_PREFIX = "food_truck_changed_to_";

    SavableStaticContainer& CurrentTruckSavableContainer() const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;
    void Focused(bool focused) override;

private:
    void OnItemsLoaded();
    void OnServerTimeReady();
    void TryUpdateTruckRotation();
    void RotateFoodTrucks();
    void DropVendorClothes();
    FoodTruckController& TruckAt(int index) const; // clamps
    void ActivateFoodTruckByIndex(int index);
    void UpdateTruckTimer() const;

    std::vector<engine::Ref<FoodTruckController>> trucks; // corn dogs, soda, boba
    int daysBetweenRotations = FoodTrucksRotationData::DAYS_BETWEEN_ROTATIONS;
    engine::Ref<DigitalNumber> daysLeftCounter; // index 0 is one day
    std::vector<engine::Ref<engine::Object>> activeTimerVisuals;
    std::vector<engine::Ref<engine::Object>> noInternetTimerVisuals;
    engine::Ref<engine::Object> dropAreaFrom; // where things left in a truck are put down
    engine::Ref<engine::Object> dropAreaTo;

    FoodTrucksRotationData rotationData;
    engine::Ref<FoodTruckController> shownTruck;
    std::vector<DressUpItemData> vendorClothes; // the player's, until the room can take them
    bool areItemsLoaded = false;
};

} // namespace VidorudIvode
