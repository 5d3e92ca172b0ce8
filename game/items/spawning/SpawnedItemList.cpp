#include "game/items/spawning/SpawnedItemList.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemLoader.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

namespace {

constexpr std::string_view kItemSlotId = "items_slot_"; // in the ids of the avatar bar's item slots

bool IsGone(const Ref<ItemDraggable>& item) { return !item || item->IsBeingDestroyed(); }

} // namespace

void SpawnLimitData::Fields(engine::FieldVisitor& f) { f("spawnedItems", spawnedItems); }

bool SpawnedItemList::CanBeRemoved(const ItemBase& item)
{
    const ItemsContainer* container = item.GetParentContainer();
    const ItemBase* owner = container ? container->SelfItem() : nullptr;
    if (!owner)
        return true;
    if (SavableItem* savable = owner->GetSavableItem())
        return !savable->As<SavableAvatar>();
    const auto* fixed = owner->Get<SavableStaticItem>();
    return !fixed || fixed->OriginalID().find(kItemSlotId) == std::string::npos;
}

void SpawnedItemList::Add(ItemDraggable& item) { items.emplace_back(item); }

void SpawnedItemList::Remove(const ItemBase& item)
{
    std::erase_if(items, [&](const Ref<ItemDraggable>& entry) { return entry.Get() == &item; });
}

void SpawnedItemList::MakeRoom(int maxCount, RemovalRule canBeRemoved)
{
    std::erase_if(items, IsGone);
    if (maxCount == kNoLimit || std::ssize(items) < maxCount)
        return;
    const auto oldest =
        std::ranges::find_if(items, [&](const Ref<ItemDraggable>& item) { return canBeRemoved(*item); });
    if (oldest == items.end())
        return;
    const Ref<ItemDraggable> removed = *oldest;
    items.erase(oldest);
    removed->DestroyItem(true, true);
}

void SpawnedItemList::Load(const std::vector<std::string>& ids, RemovalRule canBeRemoved)
{
    for (const std::string& id : ids) {
        const SavableItem* savable = SavableItemLoader::GetItemByID(id);
        auto* item = savable && !savable->IsAvatarPrefab() ? savable->Get<ItemDraggable>() : nullptr;
        if (item && canBeRemoved(*item) && std::ranges::find(items, item, &Ref<ItemDraggable>::Get) == items.end())
            Add(*item);
    }
}

SpawnLimitData SpawnedItemList::ToRecord() const
{
    SpawnLimitData record;
    for (const Ref<ItemDraggable>& item : items)
        if (!IsGone(item))
            record.spawnedItems.push_back(item->InstanceID());
    return record;
}

bool SpawnedItemList::Matches(const SpawnLimitData& record) const
{
    return std::ranges::is_permutation(ToRecord().spawnedItems, record.spawnedItems);
}

ItemDraggable* PickRandomPrefab(const std::vector<Ref<ItemDraggable>>& prefabs, const engine::Component& spawner)
{
    if (!prefabs.empty())
        return engine::Random::Pick(prefabs).Get();
    engine::LogError("{} has no templates to pick from", spawner.GetObject().Path());
    return nullptr;
}

} // namespace VidorudIvode
