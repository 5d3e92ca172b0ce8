/*
 * Keeps track of the items a spawner has made and picks which of them to destroy when it reaches
 * its limit. Add notes the place and saved state of an item as it comes out; MakeRoom later
 * compares both with the present ones to tell untouched items from those that were moved or
 * changed. ToRecord and Load carry the entries over a save with the noted place and state, not the
 * present ones. Entries stay in the order they were added, on which the choice of the oldest
 * relies.
 */
#include "game/items/spawning/SpawnedItemList.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/scene/Object.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/bar/Suitcase.h"
#include "game/placement/AtRest.h"
#include "game/placement/addons/ItemStorage.h"
#include "game/placement/containers/ItemsContainerWithDepth.h"
#include "game/saving/SavableItemLoader.h"

#include <algorithm>
#include <ranges>

using engine::Ref;

namespace VidorudIvode {

namespace {

// A loaded entry without a recorded place gets this one, so IsInPlace fails for it and it is
// treated as moved.
constexpr engine::Vec2 kUnknownPlace{1e6f, 0}; // in no room

bool IsGone(const Ref<ItemDraggable>& item) { return !item || item->IsBeingDestroyed(); }

bool HoldsNothing(const ItemBase& item)
{
    return std::ranges::none_of(item.GetContainers(),
                                [](const auto& container) { return container->HasItemsInside(); });
}

/// In a basket or on a tray, for example.
bool IsInSomethingCarried(const ItemBase& item)
{
    const ItemsContainer* container = item.GetParentContainer();
    return container && container->SelfItem() && container->SelfItem()->As<ItemDraggable>();
}

/// What is saved of the item's components: layers on a bun, a filling, paint.
std::string StateOf(const ItemBase& item)
{
    const SavableItem* savable = item.GetSavableItem();
    return savable ? engine::ToJson(savable->GetStaticItemData().componentsData) : "";
}

/// Also a glass that came out full, once it has been drunk up.
bool IsAsItsTemplateMakesIt(const ItemBase& item)
{
    const SavableItem* savable = item.GetSavableItem();
    const SavableItem* prefab = savable ? SavableItemLoader::FindPrefabObject(savable->PrefabName()) : nullptr;
    return prefab && StateOf(item) == StateOf(*prefab->GetItemBase());
}

/// On the floor or on a table: neither put away nor at its place on a hook, a machine or a mannequin.
bool LiesAbout(const ItemBase& item)
{
    const ItemsContainer* container = item.GetParentContainer();
    return !container || (container->Get<ItemsContainerWithDepth>() && !ItemStorage::Keeps(item));
}

bool IsInView(const ItemDraggable* item)
{
    const engine::Camera* camera = engine::Camera::Main();
    return camera && camera->View().Contains(AtRest::PlaceOf(*item));
}

} // namespace

void SpawnLimitData::Fields(engine::FieldVisitor& f)
{
    f("spawnedItems", spawnedItems);
    f("places", places);
    f("states", states);
}

bool SpawnedItemList::CanBeRemoved(const ItemBase& item)
{
    const ItemsContainer* container = item.GetParentContainer();
    const ItemBase* owner = container ? container->SelfItem() : nullptr;
    if (!owner)
        return true;
    if (SavableItem* savable = owner->GetSavableItem())
        return !savable->As<SavableAvatar>();
    return !owner->Get<ItemsSelectionSlot>();
}

std::vector<Ref<ItemDraggable>> SpawnedItemList::Items() const
{
    std::vector<Ref<ItemDraggable>> items;
    std::ranges::transform(entries, std::back_inserter(items), &Entry::item);
    return items;
}

// The item must already be where it comes out, since its place and state are read here and
// compared later.
void SpawnedItemList::Add(ItemDraggable& item) { entries.push_back({item, AtRest::PlaceOf(item), StateOf(item)}); }

void SpawnedItemList::Remove(const ItemBase& item)
{
    std::erase_if(entries, [&](const Entry& entry) { return entry.item.Get() == &item; });
}

void SpawnedItemList::NoteState(const ItemBase& item)
{
    for (Entry& entry : entries)
        if (entry.item.Get() == &item)
            entry.state = StateOf(item);
}

bool SpawnedItemList::IsUnused(const Entry& entry)
{
    const ItemDraggable& item = *entry.item;
    // The second comparison lets an item count as unused again when its state differs from the
    // noted one but equals that of its template.
    return !item.IsDragging() && HoldsNothing(item) && (StateOf(item) == entry.state || IsAsItsTemplateMakesIt(item));
}

bool SpawnedItemList::IsInPlace(const Entry& entry)
{
    constexpr float kSamePlace = 0.5f;
    return Distance(entry.place, AtRest::PlaceOf(*entry.item)) < kSamePlace;
}

void SpawnedItemList::MakeRoom(int maxCount, int maxLyingAbout, CountingRule counts)
{
    // Destroyed items go first so that they don't use up the limit: with a maxCount of 3, two
    // living entries and a destroyed one lead to the return below.
    std::erase_if(entries, [](const Entry& entry) { return IsGone(entry.item); });
    if (maxCount == kNoLimit || std::ssize(entries) < maxCount)
        return;
    std::vector<ItemDraggable*> lyingAbout;
    for (const Entry& entry : entries) {
        if (!counts(*entry.item) || !IsUnused(entry))
            continue;
        const bool isCarried = IsInSomethingCarried(*entry.item);
        // TakeBack erases from entries, so the loop must end here; going on would use invalid
        // iterators. For the same reason the items lying about are collected first and removed
        // after the loop.
        if (!isCarried && IsInPlace(entry))
            return TakeBack(*entry.item);
        if (isCarried ? IsInPlace(entry) : LiesAbout(*entry.item)) // nobody has put into a box what fell into it
            lyingAbout.push_back(entry.item.Get());
    }
    // False sorts before true, so items out of view come first, and the stable sort keeps the
    // oldest first within each group. Without a main camera none counts as in view, and age alone
    // decides.
    std::ranges::stable_sort(lyingAbout, {}, IsInView);
    // Of a larger heap, which older versions allowed, two go at a time.
    const ptrdiff_t surplus = std::ssize(lyingAbout) - maxLyingAbout + 1;
    // With maxLyingAbout at 20, 19 items give a surplus of 0 and none goes, 20 give 1, and 30 give
    // 11, clamped to 2. The list can therefore still be at its limit after the call.
    for (ItemDraggable* item : lyingAbout | std::views::take(std::clamp<ptrdiff_t>(surplus, 0, 2)))
        TakeBack(*item);
}

void SpawnedItemList::TakeBack(ItemDraggable& item)
{
    Remove(item);
    item.DestroyItem(true, true);
}

void SpawnedItemList::Load(const SpawnLimitData& record, CountingRule counts)
{
    for (size_t i = 0; i < record.spawnedItems.size(); ++i) {
        const SavableItem* savable = SavableItemLoader::GetItemByID(record.spawnedItems[i]);
        auto* item = savable && !savable->IsAvatarPrefab() ? savable->Get<ItemDraggable>() : nullptr;
        // The list grows as the loop runs, so this also catches an id that occurs twice in the
        // record.
        const bool isKnown = std::ranges::any_of(entries, [&](const Entry& entry) { return entry.item.Get() == item; });
        if (item && counts(*item) && !isKnown)
            entries.push_back({*item, i < record.places.size() ? record.places[i] : kUnknownPlace,
                               i < record.states.size() ? record.states[i] : ""});
    }
}

SpawnLimitData SpawnedItemList::ToRecord() const
{
    SpawnLimitData record;
    for (const Entry& entry : entries)
        if (!IsGone(entry.item)) {
            // The three lists grow together, so that Load can use one index for them.
            record.spawnedItems.push_back(entry.item->InstanceID());
            record.places.push_back(entry.place);
            record.states.push_back(entry.state);
        }
    return record;
}

bool SpawnedItemList::Matches(const SpawnLimitData& record) const
{
    // Compares the ids alone: [a, b] matches [b, a] but not [a, b, c]. Places and states play no
    // part.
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
