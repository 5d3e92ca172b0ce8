/*
 * Resets a container's record without loading its contents. The old record is read before the
 * reset because it is what tells which item records belong to the container.
 */
#include "game/rotations/Restock.h"

#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/map/reset/ResetDataController.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableStaticContainer.h"
#include "game/saving/SceneSavableItemsData.h"

namespace VidorudIvode {

void RestockRecord(const std::string& sceneName, SavableStaticContainer& container)
{
    // Lives until the function returns, so that the deletions and the reset go together.
    const SaveWithNext waiting;
    if (const auto old = DataManager::LoadData<SavableStaticContainerData>(container.InstanceID(), sceneName)) {
        SceneSavableItemsData::SaveDeletedGiftFromContainers(old->containersData);
        // Persistent items keep their own records even though the container forgets them.
        for (const SavableItemData& item : SavableItemsHelper::GetContents(*old))
            if (!PersistentItemsData::IsItemPersistent(item.id))
                DataManager::DeleteDataFile<SavableItemData>(item.id, SaveFolders::DRAGGABLE_ITEMS);
    }
    ResetDataController::ResetStaticContainerData(sceneName, container);
}

} // namespace VidorudIvode
