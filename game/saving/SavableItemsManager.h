#pragma once

#include "engine/core/Event.h"
#include "engine/time/Routine.h"
#include "game/core/MonoSingleton.h"
#include "game/core/StickyEvent.h"
#include "game/saving/Forward.h"
#include "game/saving/UnrestoredIds.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class SavableStaticContainerPortal;

/// Restores a scene as the player left it, before anything in it starts, and saves it when the
/// player leaves it or puts the game aside. One lives in each scene in which things can be moved.
class SavableItemsManager final : public MonoSingleton<SavableItemsManager> {
public:
    /// All that was saved is here. Subscribe when the scene starts, or later.
    static StickyEvent& OnItemsLoaded();
    /// Before a scene that is being left is saved.
    static engine::Event<>& PreSaveAction();

    /// Once for each visit, and again after each return to the game.
    void TrySaveData(bool validatePositions, bool invokePreSaveAction);
    /// For changes made after the save of a pause.
    void SaveAgain();

    /// None given: the one in the scene that has the record's id.
    void LoadSavableStaticItemContainer(const SavableStaticContainerData& record, SavableStaticContainer* object,
                                        bool isPortal, bool onSceneStart);

    // Fixed objects that come and go.
    void AddSavableStaticItemToSavableList(SavableStaticItem* object);
    void RemoveSavableStaticItemFromSavableList(SavableStaticItem* object);
    const std::vector<engine::Ref<SavableStaticItem>>& SavableStaticItems() const { return savableStaticItems; }
    const std::vector<engine::Ref<SavableStaticContainer>>& SavableContainers() const
    {
        return savableStaticContainers;
    }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;
    void Paused(bool paused) override;

private:
    void FindFixedObjects();
    engine::Routine LoadSceneItems();
    void LoadLooseItems();
    void LoadStaticItems();
    void LoadStaticContainerItems();
    bool IsContainerRecordMissing() const;
    void LoadPortals();
    void LoadAvatars();

    void SaveData();
    void SaveSceneItems();
    void ValidateItemsLists();

    std::vector<engine::Ref<SavableStaticItem>> savableStaticItems;
    std::vector<engine::Ref<SavableStaticContainer>> savableStaticContainers;
    std::vector<engine::Ref<SavableStaticContainerPortal>> savableStaticContainerPortals;
    UnrestoredIds unrestored; // of what lay about
    bool isRestored = false;
    bool isSceneSaved = false;
};

} // namespace VidorudIvode
