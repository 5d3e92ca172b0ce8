#pragma once

#include "game/core/names/SceneNames.h"
#include "game/placement/Forward.h"
#include "game/saving/SavableStaticItem.h"
#include "game/saving/UnrestoredIds.h"

#include <functional>
#include <vector>

namespace VidorudIvode {

class ItemBase;

/// A container of an object, and the placement by which things come into it.
struct ContainerData {
    engine::Ref<ItemsContainer> container;
    engine::Ref<PlacementBase> placement;
    void Fields(engine::FieldVisitor& f);
};

/// A fixed object that holds things: a shelf. It remembers which ones; they remember themselves.
class SavableStaticContainer : public SavableStaticItem {
public:
    const std::vector<ContainerData>& Containers() const { return containers; }
    std::vector<PlacementBase*> GetAllPlacements() const;
    bool AutoLoad() const { return autoLoad; }
    void EnableAutoLoad() { autoLoad = true; }
    bool IsPartOfPortal() const { return isPartOfPortal; }
    /// What lies in it is stored the other way round than it is shown here.
    virtual bool MirrorsChildren() const { return mirrorLocalPosition; }

    /// The ids of what lies in each container. Writes those things first, as far as they have changed.
    ContainerLists GetContainersData();
    SavableStaticContainerData GetStaticContainerData();
    void SaveData() override { SaveDataTo(RecordFolder()); }
    void SaveDataTo(std::string_view folder);
    bool IsObjectHasChanges() override;

    /// Comes back with all that lay in it.
    void OnLoaded(const SavableStaticContainerData& record, bool isPortal, bool onSceneStart);
    /// It stays away with all that lay in it, for now.
    void OnLeftOut(const SavableStaticContainerData& record);
    /// Calls `load` for each id that the record lists. Those for which it fails stay listed.
    void FillContainers(const SavableStaticContainerData& record,
                        const std::function<bool(const std::string& id, const ContainerData& to)>& load);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    const SavableStaticItemData* HeldRecord() const override;
    /// In which scene's folder its record lies.
    virtual std::string RecordFolder() const;
    /// The same things in each container, in whatever order.
    bool HoldsSameItems(const ContainerLists& lists);
    void LoadContainerItems(const SavableStaticContainerData& record, bool isPortal, bool onSceneStart);

private:
    void AddChildren(const ItemsContainer& container, std::vector<std::string>& ids) const;
    void ExpectItems(const ContainerLists& lists);
    /// False when it must stay listed.
    bool LoadContainerItem(const std::string& childId, const ContainerData& to, bool isPortal, bool onSceneStart);
    void SetContainerChildPosition(ItemBase& child, const SavableItemData& record, const ContainerData& to) const;
    bool ShowsOtherScenes() const;

    std::vector<ContainerData> containers;
    bool autoLoad = true;
    bool mirrorLocalPosition = false;
    bool isPartOfPortal = false;
    std::optional<SavableStaticContainerData> savableStaticItemsContainerData;
    std::vector<UnrestoredIds> unrestored; // for each list of the record
};

/// A container whose contents belong to another scene, and are shown here too.
class SavableStaticContainerPortal final : public SavableStaticContainer {
public:
    bool IsFromOtherScene() const { return isFromOtherScene; }
    bool MirrorsChildren() const override { return isFromOtherScene || SavableStaticContainer::MirrorsChildren(); }
    std::string RecordFolder() const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    bool isFromOtherScene = false;
    SceneNames originalScene = SceneNames::AvatarSelection;
};

} // namespace VidorudIvode
