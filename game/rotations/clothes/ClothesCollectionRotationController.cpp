/*
 * Replaces the contents of a collection's containers in two passes: the first empties each
 * container and restocks its record, the second activates each one and loads it from that record.
 * The routine can be suspended only in the second pass, so all records are reset before the first
 * load begins.
 */
#include "game/rotations/clothes/ClothesCollectionRotationController.h"

#include "game/core/names/SceneNames.h"
#include "game/core/records/RecordFiles.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/rotations/Restock.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableStaticContainer.h"

#include <string>
#include <utility>

using engine::Ref;

namespace VidorudIvode {

// The list is passed by value all the way, because the routine keeps it in its own frame and may
// go on after this call has returned.
void ClothesCollectionRotationController::SetupCollection(Containers containers)
{
    engine::StartRoutine(Refill(std::move(containers)));
}

engine::Routine ClothesCollectionRotationController::Refill(Containers containers)
{
    const std::string scene(engine::NameOf(SceneNames::ZinnabelFirstFloor));
    for (const Ref<SavableStaticContainer>& container : containers)
        if (container) {
            // The order matters: this call may save the container, which after RestockRecord would
            // overwrite the shipped state with an empty one.
            RemoveOldItemsFromContainer(*container);
            RestockRecord(scene, *container);
        }
    for (const Ref<SavableStaticContainer>& container : containers)
        if (container) {
            container->EnableAutoLoad();
            container->GetObject().SetActive(true);
            co_await SavableItemLoader::LoadStaticContainer(container->InstanceID(), scene);
        }
}

void ClothesCollectionRotationController::RemoveOldItemsFromContainer(SavableStaticContainer& container)
{
    if (!container.AutoLoad())
        return; // its contents exist only as records
    for (const ContainerData& data : container.Containers())
        if (data.container)
            RemoveItemsFromContainer(*data.container);
    const SaveWithNext waiting;
    container.SaveData(); // its last record may list things that the player has taken since
}

void ClothesCollectionRotationController::RemoveItemsFromContainer(ItemsContainer& container)
{
    // Innermost first, so that nothing looks for a new place on its way out.
    for (std::vector<ItemBase*> items = container.GetAllItemsInside(false); !items.empty(); items.pop_back())
        items.back()->DestroyItem(true, true);
}

} // namespace VidorudIvode
