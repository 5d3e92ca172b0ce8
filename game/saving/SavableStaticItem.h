#pragma once

#include "engine/scene/Component.h"
#include "game/saving/SavableItemData.h"

#include <exception>
#include <optional>
#include <string>
#include <string_view>

namespace VidorudIvode {

/// A scene object whose state is saved under its own id, such as a lamp that was left on. The state is the data of its
/// savable components.
class SavableStaticItem : public engine::Component {
public:
    static constexpr size_t ITEM_ID_NAME_LENGTH = 14;
    static constexpr int ITEM_ID_SUFFIX_LENGTH = 3;

    /// Generated on first use.
    const std::string& InstanceID();
    const std::string& OriginalID() const { return id; } // may be empty
    bool HasItemID() const { return !id.empty(); }
    float DataVersion() const { return dataVersion; }
    /// Returns false only if the old and the new id are both empty.
    bool SetItemID(const std::string& newId);
    bool SetRandomItemID();
    /// For a copy, which must not share the id. Returns true if it had one.
    bool TryResetItemIDToNull();
    /// A new id that no loaded object and no stored item record uses.
    static std::string GetRandomItemID(std::string_view name);

    /// Null if the key is unknown or its component is gone.
    ISavableComponent* GetSavableComponent(const std::string& key) const;
    void LoadComponentsData(const SavableStaticItemData& record);
    /// Restores the state from the record.
    void OnLoaded(const SavableStaticItemData& record);

    /// Saves if anything has changed since the last load or save, or if the record is gone. A failure is only logged,
    /// so that all other objects are still saved.
    void TrySaveData();
    virtual void SaveData();
    virtual bool IsObjectHasChanges();
    bool IsComponentsModified() const;
    /// The present state, as a record.
    SavableStaticItemData GetStaticItemData() const { return {id, componentsData, dataVersion}; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    virtual bool IsStored() const;
    /// The record last loaded or saved, or null.
    virtual const SavableStaticItemData* HeldRecord() const;
    void LogFailedSave(const std::exception& error) const;

private:
    bool IsModified(const std::string& key, const ISavableComponent& component) const;

    SavableComponents componentsData;
    float dataVersion = 0;
    std::string id;
    std::optional<SavableStaticItemData> savableStaticItemData;
};

} // namespace VidorudIvode
