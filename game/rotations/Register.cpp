/*
 * Adds the seven component and asset types of the clothes and truck rotations to the type
 * registry. `CollectionPreset` has no entry of its own, because it is a plain struct that is read
 * through the `collections` field of its controller.
 */
#include "game/rotations/Register.h"

#include "engine/scene/Types.h"
#include "game/rotations/clothes/ClothesCollectionController.h"
#include "game/rotations/clothes/ClothesCollectionSettings.h"
#include "game/rotations/clothes/MannequinItemsChangeData.h"
#include "game/rotations/clothes/PlacementItemsChangeData.h"
#include "game/rotations/trucks/DigitalNumber.h"
#include "game/rotations/trucks/FoodTruckController.h"
#include "game/rotations/trucks/FoodTrucksRotationController.h"

void VidorudIvode::RegisterRotations(engine::Types& types)
{
    types.Add<ClothesCollectionController>();
    types.Add<ClothesCollectionSettings>();
    types.Add<MannequinItemsChangeData>();
    types.Add<PlacementItemsChangeData>();

    types.Add<DigitalNumber>();
    types.Add<FoodTruckController>();
    types.Add<FoodTrucksRotationController>();
}
