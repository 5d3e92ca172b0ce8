#pragma once

#include "game/core/names/Forward.h"
#include "game/placement/Forward.h"
#include "game/saving/SavableStaticItem.h"
#include "game/saving/recovery/UnrestoredIds.h"

#include <functional>
#include <vector>

namespace VidorudIvode {

class ItemBase;

/// One of an object's containers, and the placement that fills it.
struct ContainerData {
    engine::Ref<ItemsContainer> container;
    engine::Ref<PlacementBase> placement;
    void Fields(engine::FieldVisitor& f);
};

/// A savable fixed object with containers, such as a shelf. It stores only its items' ids; they have their own records.
class SavableStaticContainer : public SavableStaticItem {
public:
    const std::vector<ContainerData>& Containers() const { return containers; }
    std::vector<PlacementBase*> GetAllPlacements() const;
    bool AutoLoad() const { return autoLoad; }
    void EnableAutoLoad() { autoLoad = true; }
    bool IsPartOfPortal() const { return isPartOfPortal; }
    /// True if its items' x positions are stored mirrored.
    virtual bool MirrorsChildren() const { return mirrorLocalPosition; }

    /// The item ids of each container. Also saves those items if they have changed.
    ContainerLists GetContainersData();
    SavableStaticContainerData GetStaticContainerData();
    void SaveData() override { SaveDataTo(RecordFolder()); }
    void SaveDataTo(std::string_view folder);
    bool IsObjectHasChanges() override;

    /// Restores the object and its contents.
    void OnLoaded(const SavableStaticContainerData& record, bool isPortal, bool onSceneStart);
    /// For a container whose contents are not loaded now: keeps their ids listed for the next save.
    void OnLeftOut(const SavableStaticContainerData& record);
    /// Calls `load` for each id that the record lists. Those for which it fails stay listed.
    void FillContainers(const SavableStaticContainerData& record,
                        const std::function<bool(const std::string& id, const ContainerData& to)>& load);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    bool IsStored() const override;
    const SavableStaticItemData* HeldRecord() const override;
    /// The scene folder that holds its record.
    virtual std::string RecordFolder() const;
    /// True if each container holds the same items, in any order.
    bool HoldsSameItems(const ContainerLists& lists);
    void LoadContainerItems(const SavableStaticContainerData& record, bool isPortal, bool onSceneStart);

private:
    void AddChildren(const ItemsContainer& container, std::vector<std::string>& ids) const;
    void ExpectItems(const ContainerLists& lists);
    /// Returns false if the id must stay listed as unrestored.
    bool LoadContainerItem(const std::string& childId, const ContainerData& to, bool onSceneStart);
    void SetContainerChildPosition(ItemBase& child, const SavableItemData& record, const ContainerData& to) const;
    bool HasLeft(const std::string& id) const;
    const SavableStaticContainer* FindPortal() const;

    std::vector<ContainerData> containers;
    bool autoLoad = true;
    bool mirrorLocalPosition = false;
    bool isPartOfPortal = false;
    std::optional<SavableStaticContainerData> savableStaticItemsContainerData;
    std::vector<UnrestoredIds> unrestored; // one per list of the record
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
    SceneNames originalScene{};
};

} // namespace VidorudIvode
