#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"
#include "game/items/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// The saved form of a SpawnedItemList.
struct SpawnLimitData {
    std::vector<std::string> spawnedItems; // instance ids
    std::vector<engine::Vec2> places;      // where each came out; missing in older saves
    std::vector<std::string> states;       // as each came out; missing in older saves

    void Fields(engine::FieldVisitor& f);
};

/// The items that one spawner has made, oldest first. Entries of destroyed items stay until MakeRoom.
class SpawnedItemList {
public:
    using CountingRule = bool (*)(const ItemBase&);

    static constexpr int kNoLimit = -1;
    static constexpr int kMaxLyingAbout = 20;

    /// False for items that an avatar holds or that lie in a slot of the avatar bar: those never
    /// vanish to make room, and no longer count after a load.
    static bool CanBeRemoved(const ItemBase& item);

    std::vector<engine::Ref<ItemDraggable>> Items() const;
    bool IsEmpty() const { return entries.empty(); }
    void Add(ItemDraggable& item);
    void Remove(const ItemBase& item);
    /// Call this when the spawner has cooked or filled the item, or the player has only chosen something: later changes
    /// count as made by the player.
    void NoteState(const ItemBase& item);
    /// At the limit, destroys the oldest item that is as it came out, and where. If there is none, but many that were
    /// moved lie about on the floor and on tables, one of those goes, out of view if possible. What has fallen into a
    /// box by itself counts as lying about. What holds something, or what a player has topped, filled, cooked or
    /// coloured in, always stays. Free drawings are separate files, which are not seen here: `counts` must spare them.
    void MakeRoom(int maxCount, int maxLyingAbout = kMaxLyingAbout, CountingRule counts = CanBeRemoved);

    /// Takes back the loaded items of the record. Unknown and repeated ids are skipped. Where an older save lacks the
    /// state, only an item that is like new counts as untouched.
    void Load(const SpawnLimitData& record, CountingRule counts = CanBeRemoved);
    SpawnLimitData ToRecord() const;
    /// The same items, in any order.
    bool Matches(const SpawnLimitData& record) const;

private:
    struct Entry {
        engine::Ref<ItemDraggable> item;
        engine::Vec2 place; // where it came out
        std::string state;  // as it came out
    };
    static bool IsUnused(const Entry& entry);
    static bool IsInPlace(const Entry& entry);
    void TakeBack(ItemDraggable& item);

    std::vector<Entry> entries;
};

/// Uniformly random entry. Null, with an error in the log, when the list is empty.
ItemDraggable* PickRandomPrefab(const std::vector<engine::Ref<ItemDraggable>>& prefabs,
                                const engine::Component& spawner);

} // namespace VidorudIvode
