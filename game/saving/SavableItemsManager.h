#pragma once

#include "engine/core/Event.h"
#include "engine/time/Routine.h"
#include "game/core/MonoSingleton.h"
#include "game/core/StickyEvent.h"
#include "game/saving/Forward.h"
#include "game/saving/PassingSaveTimer.h"
#include "game/saving/recovery/UnrestoredIds.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class SavableStaticContainerPortal;

/// Restores the scene before its other components start, and saves it when the player leaves it or the app is paused.
/// In between it saves in passing, a minute after a touch and when the window loses the focus, so that a killed game
/// loses little. Every scene with movable items has one.
class SavableItemsManager final : public MonoSingleton<SavableItemsManager> {
public:
    /// Raised when the scene has been restored. Subscribe in Started or later.
    static StickyEvent& OnItemsLoaded();
    /// Raised before the save of a scene that is being left.
    static engine::Event<>& PreSaveAction();
    /// Raised before each save of a scene, even one without items: on leaving, in a pause and in passing.
    static engine::Event<>& OnSaving();

    /// Saves at most once per visit, and once more after each resume.
    void TrySaveData(bool validatePositions, bool invokePreSaveAction);
    /// For changes made after the save of a pause.
    void SaveAgain();

    /// If `object` is null, the container is looked up by the record's id.
    void LoadSavableStaticItemContainer(const SavableStaticContainerData& record, SavableStaticContainer* object,
                                        bool isPortal, bool onSceneStart);

    // For fixed objects that are created or removed at run time.
    void AddSavableStaticItemToSavableList(SavableStaticItem* object);
    void RemoveSavableStaticItemFromSavableList(SavableStaticItem* object);
    /// For scenery that joins the scene after it was restored. Only objects with an id are saved.
    void RestoreAddedObjects(const engine::Object& root);
    const std::vector<engine::Ref<SavableStaticItem>>& SavableStaticItems() const { return savableStaticItems; }
    const std::vector<engine::Ref<SavableStaticContainer>>& SavableContainers() const
    {
        return savableStaticContainers;
    }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;
    void Update() override;
    void Paused(bool paused) override;
    void Focused(bool focused) override;

private:
    void FindFixedObjects();
    engine::Routine LoadSceneItems();
    void LoadLooseItems();
    void LoadStaticItems();
    void LoadStaticContainerItems();
    bool IsContainerRecordMissing() const;
    void LoadPortals();
    void LoadAvatars();

    void SaveInPassing();
    void SaveData();
    void SaveSceneItems();
    void ValidateItemsLists();

    std::vector<engine::Ref<SavableStaticItem>> savableStaticItems;
    std::vector<engine::Ref<SavableStaticContainer>> savableStaticContainers;
    std::vector<engine::Ref<SavableStaticContainerPortal>> savableStaticContainerPortals;
    UnrestoredIds unrestored; // of the loose items
    PassingSaveTimer passingSave;
    float passingDelay = 60; // seconds
    bool isRestored = false;
    bool isSceneSaved = false;
};

} // namespace VidorudIvode
