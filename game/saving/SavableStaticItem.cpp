/*
 * Gives a fixed object an id and keeps the data of its savable components. Validate maps keys to
 * components, loading hands them the recorded JSON by key, and TrySaveData writes a new record if
 * something has changed or none is stored. The record last loaded or saved is held, and changes
 * are found by comparing with it. Once created, an object with an id is registered in SavableIDs,
 * so an id has to be changed through SetItemID.
 */
#include "game/saving/SavableStaticItem.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Types.h"
#include "game/core/RandomKeyGenerator.h"
#include "game/core/log/Log.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/ISavableComponent.h"
#include "game/items/AutoSerializerItems.h"
#include "game/saving/SavableIDs.h"

#include <algorithm>
#include <exception>

namespace VidorudIvode {

namespace {

/// In tree order; one object may have several.
std::vector<engine::Ref<ISavableComponent>> FindSavableComponents(const engine::Object& root)
{
    std::vector<engine::Ref<ISavableComponent>> found;
    for (const auto& first : AutoSerializerItems::GetAllComponents<ISavableComponent>(root))
        for (engine::Component* component : dynamic_cast<const engine::Component&>(*first).GetObject().Components())
            if (auto* savable = component->As<ISavableComponent>())
                found.emplace_back(savable);
    return found;
}

/// Empty if the component took its data. The error quotes unreadable data, which the next save replaces.
std::string ErrorOfLoading(ISavableComponent& component, const std::string& json)
try {
    // Exceptions become text as well, so that one component that fails does not keep the others
    // from loading.
    return component.LoadComponentDataFromJSON(json) ? "" : fmt::format("unreadable data \"{}\"", json);
} catch (const std::exception& error) {
    return error.what();
}

} // namespace

void SavableStaticItem::Fields(engine::FieldVisitor& f)
{
    f("componentsData", componentsData);
    f("dataVersion", dataVersion);
    f("id", id);
    f.Getter("IsComponentsModified", this, &SavableStaticItem::IsComponentsModified);
}

/// A savable component belongs to the nearest savable object above it. Content names its key in the records; by default
/// it is the type's name, which only one component of an object can have. Records are applied in tree order, however
/// far the template was loaded when this one was built from it.
void SavableStaticItem::Validate()
{
    const auto parts = FindSavableComponents(GetObject());
    for (const engine::Ref<ISavableComponent>& part : parts) {
        const auto& component = dynamic_cast<const engine::Component&>(*part);
        // Components under a nested savable object are left to that object, and those that content
        // has named keep their key.
        if (component.GetInParents<SavableStaticItem>() != this ||
            std::ranges::any_of(componentsData, [&](const auto& entry) { return entry.second == part; }))
            continue;
        const std::string key(component.Type().ShortName());
        if (componentsData.Contains(key))
            engine::LogError("{} saves more than one {}: name that of \"{}\" in \"componentsData\"", Name(), key,
                             component.GetObject().Path());
        else
            componentsData[key] = part;
    }
    // Entries whose component is not among the parts, such as null ones, go to the end, where the
    // stable sort keeps their order.
    std::stable_sort(componentsData.begin(), componentsData.end(), [&](const auto& a, const auto& b) {
        return std::find(parts.begin(), parts.end(), a.second) < std::find(parts.begin(), parts.end(), b.second);
    });
}

void SavableStaticItem::Created()
{
    if (HasItemID())
        SavableIDs::Add(*this);
}

// Ids

const std::string& SavableStaticItem::InstanceID()
{
    // Asking an object without an id for it creates and registers one, so this is not a plain
    // getter.
    if (!HasItemID())
        SetRandomItemID();
    return id;
}

bool SavableStaticItem::SetItemID(const std::string& newId)
{
    // Setting the same id again changes nothing, and the result then tells whether there is one:
    // clearing an empty id returns false, clearing a set one true.
    if (id == newId)
        return HasItemID();
    // Removed while it still has the old id, since the registry is searched by id.
    SavableIDs::Remove(*this);
    id = newId;
    if (HasItemID())
        SavableIDs::Add(*this);
    return true;
}

bool SavableStaticItem::SetRandomItemID() { return SetItemID(GetRandomItemID(Name())); }
bool SavableStaticItem::TryResetItemIDToNull() { return SetItemID({}); }

std::string SavableStaticItem::GetRandomItemID(std::string_view name)
{
    if (name.ends_with(engine::kCopySuffix))
        name.remove_suffix(engine::kCopySuffix.size());
    std::string made;
    do
        made = fmt::format("{}_{}", name.substr(0, ITEM_ID_NAME_LENGTH),
                           RandomKeyGenerator::GetRandomKey(ITEM_ID_SUFFIX_LENGTH));
    // A new id must be free among registered objects and in both record folders, otherwise two
    // items would share one record.
    while (SavableIDs::Find(made) || DataManager::HasData<SavableItemData>(made, SaveFolders::DRAGGABLE_ITEMS) ||
           DataManager::HasData<SavableItemData>(made, SaveFolders::AVATARS_SLOTS_DATA));
    return made;
}

// Components

ISavableComponent* SavableStaticItem::GetSavableComponent(const std::string& key) const
{
    const auto* component = componentsData.Find(key);
    return component ? component->Get() : nullptr;
}

void SavableStaticItem::LoadComponentsData(const SavableStaticItemData& record)
{
    // The id comes first, so that components and the warnings below see the recorded one.
    SetItemID(record.id);
    for (const auto& [key, json] : record.componentsData) {
        if (!componentsData.Contains(key))
            continue;
        if (ISavableComponent* component = GetSavableComponent(key); !component)
            Log::Warning(fmt::format("componentsData[{}] is null, of gameObject {}", key, Name()), this);
        else if (const std::string error = ErrorOfLoading(*component, json); !error.empty())
            engine::LogWarning("Error in LoadComponentsData: <color=red>{}</color>, Corrupted item id: {}, "
                               "componentsData[{}]",
                               error, id, key);
    }
}

void SavableStaticItem::OnLoaded(const SavableStaticItemData& record)
{
    savableStaticItemData = record;
    LoadComponentsData(record);
}

const SavableStaticItemData* SavableStaticItem::HeldRecord() const
{
    return savableStaticItemData ? &*savableStaticItemData : nullptr;
}

bool SavableStaticItem::IsModified(const std::string& key, const ISavableComponent& component) const
{
    // A component that knows its own state is believed; only Unknown leads to the comparison of
    // its JSON with the held record.
    if (const ComponentState state = component.IsModified(); state != ComponentState::Unknown)
        return state == ComponentState::Modified;
    const SavableStaticItemData* held = HeldRecord();
    if (!held)
        return true;
    const std::string* known = held->componentsData.Find(key);
    const std::string json = component.GetComponentDataJSON();
    if (!known && !json.empty())
        Log::WarningFormat("Component key {0} not found in savableStaticItemData for item id: {1}, saving as new entry",
                           key, id);
    // No stored entry and empty JSON count as equal, so nothing has changed; a stored entry whose
    // component now gives empty JSON is a change.
    return (known ? *known : "") != json; // empty data is not stored
}

bool SavableStaticItem::IsComponentsModified() const
{
    return std::ranges::any_of(
        componentsData, [this](const auto& entry) { return entry.second && IsModified(entry.first, *entry.second); });
}

// Saving

void SavableStaticItem::TrySaveData()
try {
    // The last test saves an unchanged object whose record is missing from the folder. A standard
    // exception ends only this object's save, so a caller that goes through many objects can carry
    // on.
    if (IsObjectHasChanges() || IsComponentsModified() || !IsStored())
        SaveData();
} catch (const std::exception& error) {
    LogFailedSave(error);
}

void SavableStaticItem::LogFailedSave(const std::exception& error) const
{
    engine::LogError("Saving failed for {} object: {}", Name(), error.what());
}

bool SavableStaticItem::IsStored() const
{
    return DataManager::HasData<SavableStaticItemData>(id, engine::Scenes::Active().Name());
}

// Beyond its components a plain object has nothing to compare, so it is enough that a record is
// held.
bool SavableStaticItem::IsObjectHasChanges() { return !savableStaticItemData; }

void SavableStaticItem::SaveData()
{
    // Held as well as written, so that the next check compares with this state.
    savableStaticItemData = GetStaticItemData();
    DataManager::SaveSceneItem(id, *savableStaticItemData);
}

} // namespace VidorudIvode
