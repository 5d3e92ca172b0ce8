#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Forward.h"
#include "game/items/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// The saved form of a SpawnedItemList.
struct SpawnLimitData {
    std::vector<std::string> spawnedItems; // instance ids

    void Fields(engine::FieldVisitor& f);
};

/// The items that one spawner has made, oldest first. Entries of destroyed items stay until MakeRoom.
class SpawnedItemList {
public:
    using RemovalRule = bool (*)(const ItemBase&);

    static constexpr int kNoLimit = -1;

    /// False for items that an avatar holds or that lie in a slot of the avatar bar: those never
    /// vanish to make room, and no longer count after a load.
    static bool CanBeRemoved(const ItemBase& item);

    const std::vector<engine::Ref<ItemDraggable>>& Items() const { return items; }
    bool IsEmpty() const { return items.empty(); }
    void Add(ItemDraggable& item);
    void Remove(const ItemBase& item);
    /// At the limit, destroys the oldest removable item, if there is one.
    void MakeRoom(int maxCount, RemovalRule canBeRemoved = CanBeRemoved);

    /// Takes back the loaded items with these ids. Unknown and repeated ids are skipped.
    void Load(const std::vector<std::string>& ids, RemovalRule canBeRemoved = CanBeRemoved);
    SpawnLimitData ToRecord() const;
    /// The same items, in any order.
    bool Matches(const SpawnLimitData& record) const;

private:
    std::vector<engine::Ref<ItemDraggable>> items;
};

/// Uniformly random entry. Null, with an error in the log, when the list is empty.
ItemDraggable* PickRandomPrefab(const std::vector<engine::Ref<ItemDraggable>>& prefabs,
                                const engine::Component& spawner);

} // namespace VidorudIvode
