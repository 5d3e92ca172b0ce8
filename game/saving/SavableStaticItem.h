#pragma once

#include "engine/scene/Component.h"
#include "game/saving/SavableItemData.h"

#include <optional>
#include <string>
#include <string_view>

namespace VidorudIvode {

/// An object of a scene that is remembered from visit to visit, under an id of its own: a lamp that
/// was left on. What it remembers is what the savable components on it tell.
class SavableStaticItem : public engine::Component {
public:
    static constexpr size_t ITEM_ID_NAME_LENGTH = 14;
    static constexpr int ITEM_ID_SUFFIX_LENGTH = 3;

    /// Made when it is first asked for.
    const std::string& InstanceID();
    const std::string& OriginalID() const { return id; } // may be empty
    bool HasItemID() const { return !id.empty(); }
    float DataVersion() const { return dataVersion; }
    /// False when there was none and is none.
    bool SetItemID(const std::string& newId);
    bool SetRandomItemID();
    /// For a copy, which must not share the id. True when there was one.
    bool TryResetItemIDToNull();
    /// One that nothing in the scene has, and no record.
    static std::string GetRandomItemID(std::string_view name);

    /// None when there is no such key, or nothing under it.
    ISavableComponent* GetSavableComponent(const std::string& key) const;
    void LoadComponentsData(const SavableStaticItemData& record);
    /// It is as the record tells, from here on.
    void OnLoaded(const SavableStaticItemData& record);

    /// Writes what is new since it was loaded or written last.
    void TrySaveData();
    virtual void SaveData();
    virtual bool IsObjectHasChanges();
    bool IsComponentsModified() const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    /// What was loaded or written last, or none.
    virtual const SavableStaticItemData* HeldRecord() const;
    SavableStaticItemData GetStaticItemData() const { return {id, componentsData, dataVersion}; }

private:
    bool IsModified(const std::string& key, const ISavableComponent& component) const;

    SavableComponents componentsData;
    float dataVersion = 0;
    std::string id;
    std::optional<SavableStaticItemData> savableStaticItemData;
};

} // namespace VidorudIvode
