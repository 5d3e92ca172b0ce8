/*
 * Collects the scene's fixed objects and writes the scene back to its records. Created clears
 * state left from the last scene; Started fills the lists and begins the loading, and no save is
 * made until that has restored the room. TrySaveData is the full save: it can correct positions,
 * and it marks the scene as saved, which blocks further saves until the app resumes.
 * SaveInPassing, driven by Update, writes the state as it is and leaves the mark alone. Both end
 * in SaveData.
 */
#include "game/saving/SavableItemsManager.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/CollectionExtensions.h"
#include "game/core/log/Log.h"
#include "game/core/records/RecordFiles.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/SavableAvatar.h"
#include "game/people/bar/AvatarSelectionSpawner.h"
#include "game/people/bar/Suitcase.h"
#include "game/saving/SavableIDs.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SaveOnce.h"
#include "game/saving/SceneSavableItemsData.h"

#include <algorithm>
#include <exception>
#include <functional>
#include <utility>

using engine::Ref;

namespace VidorudIvode {

namespace {

engine::PerRun<StickyEvent> onItemsLoaded;
engine::PerRun<engine::Event<>> preSaveAction;
engine::PerRun<engine::Event<>> onSaving;

/// Inactive fixed objects keep their stored record.
template <class T>
void TrySaveSceneData(const std::vector<Ref<T>>& list)
{
    for (const Ref<T>& object : list)
        if (object && object->GetObject().IsActiveItself())
            object->TrySaveData();
}

/// One that cannot be put back must not keep the others from being saved.
void TrySetLastValidPosition(SavableItem& item)
try {
    item.TrySetLastValidPosition();
} catch (const std::exception& error) {
    engine::LogWarning("<color=red>SetLastValidPosition failed</color> for {} {} {}", item.Name(), item.OriginalID(),
                       error.what());
}

} // namespace

StickyEvent& SavableItemsManager::OnItemsLoaded() { return *onItemsLoaded; }
engine::Event<>& SavableItemsManager::PreSaveAction() { return *preSaveAction; }
engine::Event<>& SavableItemsManager::OnSaving() { return *onSaving; }

void SavableItemsManager::Fields(engine::FieldVisitor& f)
{
    f("savableStaticItems", savableStaticItems);
    f("savableStaticContainers", savableStaticContainers);
    f("savableStaticContainerPortals", savableStaticContainerPortals);
    f("passingDelay", passingDelay);
    f.Shown("isRestored", isRestored);
    f.Shown("isSceneSaved", isSceneSaved);
}

void SavableItemsManager::Created()
{
    MonoSingleton::Created();
    // A second manager in the scene is not the instance and must not wipe the state that the first
    // one uses.
    if (Instance() != this)
        return;
    // The event belongs to the run and outlives the scene, so each new scene has to start it
    // afresh.
    OnItemsLoaded().Clear();
    SavableItemLoader::Reset();
}

void SavableItemsManager::Started()
{
    SavableItemLoader::ResetLoadedItems();
    FindFixedObjects();
    ValidateItemsLists();
    // With the bundle already loaded, the routine restores items within this call, so the lists
    // must be complete before it.
    StartRoutine(LoadSceneItems());
}

/// The content builder guarantees that each has an id, and that no portable item stands in a scene file.
void SavableItemsManager::FindFixedObjects()
{
    for (const engine::Object* root : GetScene().Roots())
        for (SavableStaticItem* object : root->GetAllInChildren<SavableStaticItem>(true))
            if (!object->As<SavableItem>() &&
                !object->Get<ItemsSelectionSlot>()) // the suitcase is not part of the room
                AddSavableStaticItemToSavableList(object);
}

void SavableItemsManager::AddSavableStaticItemToSavableList(SavableStaticItem* object)
{
    if (!object)
        return;
    // A portal is a container too, so it is tested first. One that leads to no other scene falls
    // through and is kept as an ordinary container.
    if (auto* portal = object->As<SavableStaticContainerPortal>(); portal && portal->IsFromOtherScene())
        engine::AddOnce(savableStaticContainerPortals, portal);
    else if (auto* container = object->As<SavableStaticContainer>())
        engine::AddOnce(savableStaticContainers, container);
    else
        engine::AddOnce(savableStaticItems, object);
}

void SavableItemsManager::RemoveSavableStaticItemFromSavableList(SavableStaticItem* object)
{
    if (!object)
        return;
    std::erase(savableStaticItems, object);
    // For an object that is not a container the cast gives null, and the call then drops only
    // empty entries.
    std::erase(savableStaticContainers, object->As<SavableStaticContainer>());
}

void SavableItemsManager::ValidateItemsLists()
{
    ListExtensions::RemoveEmptyValues(savableStaticContainers, true, "savableStaticContainers");
    ListExtensions::RemoveEmptyValues(savableStaticContainerPortals, true, "savableStaticContainerPortals");
    ListExtensions::RemoveEmptyValues(savableStaticItems, true, "savableStaticItems");
    SavableItemLoader::ValidateItemsLists();
}

// Saving

void SavableItemsManager::Update()
{
    if (passingSave.IsDue(passingDelay))
        SaveInPassing();
}

void SavableItemsManager::Focused(bool focused)
{
    // The save itself is still made by Update.
    if (!focused)
        passingSave.Hurry();
}

void SavableItemsManager::SaveInPassing()
{
    if (!isRestored || isSceneSaved)
        return;
    {
        // The inner block ends this guard before KeepWaiting is called, so the writes are complete
        // by then. Positions are not corrected, since the player may be in the middle of a move.
        const SaveWithNext waiting;
        OnSaving()();
        ValidateItemsLists();
        SaveData();
    }
    RecordFiles::KeepWaiting();
}

void SavableItemsManager::Paused(bool paused)
{
    // The app may not come back from a pause, so this is a full save. Resuming lifts the mark, as
    // the room can change again.
    if (paused)
        TrySaveData(true, false);
    else
        isSceneSaved = false;
}

void SavableItemsManager::SaveAgain()
{
    // The mark would make TrySaveData return at once, so it is lifted for the call. For a room in
    // play it goes from false to true during the save, and back to false.
    const bool wasSaved = std::exchange(isSceneSaved, false);
    TrySaveData(true, false);
    isSceneSaved = wasSaved; // a room that is still being played in needs its save on leaving
}

void SavableItemsManager::TrySaveData(bool validatePositions, bool invokePreSaveAction)
{
    Log::MessageFormat(LogArea::SavingSystem, "TrySaveData _validatePositions: {0} _invokePreSaveAction {1}",
                       validatePositions, invokePreSaveAction);
    if (!isRestored || isSceneSaved)
        return;
    // Lives to the end of the method, so it also covers what the listeners of both events write.
    const SaveScene together;
    if (invokePreSaveAction)
        PreSaveAction()();
    OnSaving()();
    // Listeners may have destroyed objects, and the loops below dereference the entries without a
    // check.
    ValidateItemsLists();
    if (validatePositions) {
        // A copy, because putting an item back may change the live list.
        for (const Ref<SavableItem>& item : SavableItemLoader::GetLoadedItemsCopy())
            TrySetLastValidPosition(*item);
        for (const Ref<SavableAvatar>& avatar : std::vector(SavableItemLoader::LoadedAvatars()))
            TrySetLastValidPosition(*avatar);
    }
    SaveData();
    // Set only after SaveData has returned, so that a save ended by an exception can be tried
    // again.
    isSceneSaved = true;
    passingSave.Reset();
}

void SavableItemsManager::SaveData()
{
    Log::Message("<color=cyan>TrySaveData</color> " + GetScene().Name(), LogArea::SavingSystem);
    AvatarsSceneDataManager::SaveData();
    if (const auto* bar = AvatarSelectionSpawner::Instance())
        ItemsSelectionBarData::SaveData(bar->SavableItemsSlots());
    // Remembers what has been saved during this call, so that the last loop can skip items that
    // were written with their container.
    const SaveOnce once;
    TrySaveSceneData(savableStaticContainerPortals);
    TrySaveSceneData(savableStaticItems);
    SaveSceneItems();
    TrySaveSceneData(savableStaticContainers); // with what is in them
    // Writes the records of the loose items, of which SaveSceneItems has stored only the ids, and
    // of items whose container was passed over as inactive.
    for (const Ref<SavableItem>& item : SavableItemLoader::GetLoadedItemsCopy())
        if (item && !item->IsBeingDestroyed() && !SaveOnce::IsDone(*item))
            item->TrySaveData();
}

/// Saved back to front: restoring them in that order keeps their draw order.
void SavableItemsManager::SaveSceneItems()
{
    std::vector<SavableItem*> items;
    for (const Ref<SavableItem>& item : SavableItemLoader::LoadedItems())
        if (item && !item->IsInsideOtherObject() && !item->IsBeingDestroyed())
            items.push_back(item.Get());
    // Larger z comes first: depths 1, 3, 2 are stored as 3, 2, 1. The sort is stable, so items at
    // equal depth keep their order from one save to the next.
    std::ranges::stable_sort(items, std::greater(),
                             [](const SavableItem* i) { return i->GetTransform().Position().z; });
    SceneSavableItemsData data;
    for (SavableItem* item : items)
        data.savableItems.list.push_back(item->InstanceID());
    // Items that failed to load are not in the live list; without this, the new index would drop
    // them from the scene.
    unrestored.AddTo(data.savableItems.list);
    data.Save(GetScene().Name());
}

} // namespace VidorudIvode
