#pragma once

#include "game/saving/SavableStaticContainer.h"

#include <string>

namespace VidorudIvode {

class ItemDraggable;

/// A savable portable item. It has its own record wherever it is; the record of the scene or container that holds it
/// lists only its id.
class SavableItem : public SavableStaticContainer {
public:
    const std::string& PrefabName() const { return prefabName; } // the template to recreate it from
    bool IsAvatarPrefab() const { return PrefabNameExtensions::IsAvatarPrefab(prefabName); }
    ItemBase* GetItemBase() const { return itemBase.Get(); }
    bool IsInsideOtherObject() const;
    /// The record last loaded or saved; empty before the first save of a new item.
    const std::optional<SavableItemData>& HeldItemData() const { return savableItemData; }
    bool IsLoaded() const { return isLoaded; } // restored from a record

    SavableItemData GetSavableItemData();
    void SaveData() override;
    static void SaveData(const SavableItemData& record); // also for an item in the scene, which then knows of it
    bool IsObjectHasChanges() override;
    /// If the item is being dragged, puts it back at its last resting position.
    virtual void TrySetLastValidPosition();
    /// Deletes the record with the next save. A persistent item keeps its record and is listed to reappear.
    void DeleteRecord();
    /// The same without the contents of a gift box: for an item that may still come back.
    void DeleteOwnRecord();

    virtual void OnLoaded(const SavableItemData& record);
    void LoadContainerItems(const SavableItemData& record);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    bool IsStored() const override;
    const SavableStaticItemData* HeldRecord() const override;

    /// Stores the record and moves the item to its saved position.
    void HoldRecord(const SavableItemData& record);

private:
    engine::Vec3 RestPosition() const;
    bool IsMirrored() const;

    std::string prefabName;
    engine::Ref<ItemBase> itemBase;
    std::optional<SavableItemData> savableItemData;
    bool isLoaded = false;
};

} // namespace VidorudIvode
