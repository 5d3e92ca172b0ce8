/*
 * Turns an object's containers into lists of item ids, and tells whether those lists differ from
 * the last record. A container and its list share an index, here and in the record. Gathering the
 * lists also saves the items in them, so even a check for changes can write item records. Ids that
 * were not restored are added back to their lists, so a save keeps them. Restoring holds on to the
 * record as the basis for later checks.
 */
#include "game/saving/SavableStaticContainer.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/items/AutoSerializerItems.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

void ContainerData::Fields(engine::FieldVisitor& f)
{
    f("container", container);
    f("placement", placement);
}

void SavableStaticContainer::Fields(engine::FieldVisitor& f)
{
    SavableStaticItem::Fields(f);
    f("containers", containers);
    f("autoLoad", autoLoad);
    f("mirrorLocalPosition", mirrorLocalPosition);
    f("isPartOfPortal", isPartOfPortal);
}

/// Appends the containers that content does not list, in tree order.
void SavableStaticContainer::Validate()
{
    SavableStaticItem::Validate();
    const auto placements = AutoSerializerItems::GetAllComponents<PlacementBase>(GetObject());
    // Containers already listed keep their index, since the record matches lists to containers by
    // it; new ones go to the end.
    for (const Ref<ItemsContainer>& container : AutoSerializerItems::GetAllComponents<ItemsContainer>(GetObject())) {
        if (std::ranges::find(containers, container, &ContainerData::container) != containers.end())
            continue;
        const auto fills = [&](const Ref<PlacementBase>& p) { return p->GetItemsContainer() == container.Get(); };
        const auto placement = std::ranges::find_if(placements, fills);
        containers.push_back({container, placement == placements.end() ? nullptr : *placement});
    }
}

std::vector<PlacementBase*> SavableStaticContainer::GetAllPlacements() const
{
    std::vector<PlacementBase*> all;
    for (const ContainerData& data : containers)
        if (data.placement)
            all.push_back(data.placement.Get());
    return all;
}

// Saving

void SavableStaticContainer::AddChildren(const ItemsContainer& container, std::vector<std::string>& ids) const
{
    for (const Ref<ItemBase>& item : container.GetItemsCopy()) {
        if (!item || item->DestroyCallbackAdded())
            continue;
        if (SavableItem* child = item->GetSavableItem()) {
            child->SaveData();
            ids.push_back(child->InstanceID());
        } else {
            engine::LogError("{} in {} has no SavableItem, so it is not saved", item->Name(), Name());
        }
    }
}

ContainerLists SavableStaticContainer::GetContainersData()
{
    ContainerLists lists;
    // A missing container leaves an empty list, so that the lists after it do not move up.
    lists.list.resize(containers.size());
    for (size_t i = 0; i < containers.size(); ++i)
        if (containers[i].container)
            AddChildren(*containers[i].container, lists.list[i].list);
    for (size_t i = 0; i < unrestored.size(); ++i)
        if (!unrestored[i].IsEmpty()) {
            // An unrestored id at index 2 of an object with two containers makes the result grow
            // to three lists.
            lists.list.resize(std::max(lists.list.size(), i + 1));
            unrestored[i].AddTo(lists.list[i].list);
        }
    return lists;
}

SavableStaticContainerData SavableStaticContainer::GetStaticContainerData()
{
    ContainerLists lists = GetContainersData();
    return {GetStaticItemData(), std::move(lists)};
}

void SavableStaticContainer::SaveDataTo(std::string_view folder)
{
    savableStaticItemsContainerData = GetStaticContainerData();
    DataManager::SaveData(OriginalID(), *savableStaticItemsContainerData, folder);
}

bool SavableStaticContainer::IsStored() const
{
    // RecordFolder is virtual, so a portal looks in the scene its record belongs to.
    return DataManager::HasData<SavableStaticContainerData>(OriginalID(), RecordFolder());
}

const SavableStaticItemData* SavableStaticContainer::HeldRecord() const
{
    return savableStaticItemsContainerData ? &*savableStaticItemsContainerData : nullptr;
}

std::string SavableStaticContainer::RecordFolder() const { return engine::Scenes::Active().Name(); }

bool SavableStaticContainer::IsObjectHasChanges()
{
    // Without a held record the answer is true before the items are gathered, and so before they
    // are saved.
    return !savableStaticItemsContainerData || !HoldsSameItems(savableStaticItemsContainerData->containersData);
}

bool SavableStaticContainer::HoldsSameItems(const ContainerLists& lists)
{
    // Lists are compared index by index, while the order within one does not count: {a, b} equals
    // {b, a}, but moving b to the next container is a change.
    return std::ranges::equal(GetContainersData().list, lists.list,
                              [](const auto& a, const auto& b) { return std::ranges::is_permutation(a.list, b.list); });
}

// Restoring

void SavableStaticContainer::OnLoaded(const SavableStaticContainerData& record, bool isPortal, bool onSceneStart)
{
    savableStaticItemsContainerData = record;
    LoadComponentsData(record);
    LoadContainerItems(record, isPortal, onSceneStart);
}

void SavableStaticContainer::OnLeftOut(const SavableStaticContainerData& record)
{
    // No component is given its data here. With the ids noted as unrestored, GetContainersData
    // returns them even if the containers are empty, so their absence does not count as a change.
    savableStaticItemsContainerData = record;
    ExpectItems(record.containersData);
}

} // namespace VidorudIvode
