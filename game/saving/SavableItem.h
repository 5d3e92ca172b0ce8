#pragma once

#include "game/saving/SavableStaticContainer.h"

#include <string>

namespace VidorudIvode {

class ItemDraggable;

/// A thing that can be carried. It has a record of its own, wherever it is; which room or which
/// other thing holds it stands there.
class SavableItem : public SavableStaticContainer {
public:
    const std::string& PrefabName() const { return prefabName; } // by which it is made again
    bool IsAvatarPrefab() const { return PrefabNameExtensions::IsAvatarPrefab(prefabName); }
    ItemBase* GetItemBase() const { return itemBase.Get(); }
    bool IsInsideOtherObject() const;
    const std::optional<SavableItemData>& HeldItemData() const { return savableItemData; }
    bool IsLoaded() const { return isLoaded; } // from a record

    SavableItemData GetSavableItemData();
    void SaveData() override;
    static void SaveData(const SavableItemData& record);
    bool IsObjectHasChanges() override;
    /// From a finger back to where it lay.
    virtual void TrySetLastValidPosition();
    /// The thing is gone for good: with the next save its record goes, too, or waits for its return.
    void DeleteRecord();

    virtual void OnLoaded(const SavableItemData& record);
    void LoadContainerItems(const SavableItemData& record);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    const SavableStaticItemData* HeldRecord() const override;

    /// It is the thing of that record, and where that says.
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
