/*
 * Builds, compares and describes the item records. Construction collects the JSON of each
 * component and rounds the position, and IsEqual decides whether two records differ enough to
 * matter. The Fields methods follow the inheritance, each calling its base first, and name the
 * keys under which the values are stored.
 */
#include "game/saving/SavableItemData.h"

#include "engine/reflection/Fields.h"
#include "game/core/log/Log.h"
#include "game/core/records/ISavableComponent.h"
#include "game/saving/SavableStaticItem.h"

#include <algorithm>
#include <cmath>

namespace VidorudIvode {

namespace {

constexpr float ROUNDING_SIZE = 10'000'000;

// Keeps seven decimals: 0.12345678 becomes 0.1234568. From about 0.84 on, the product exceeds
// 2^23, where a float has no fraction left to round.
float Rounded(float coordinate) { return std::nearbyint(coordinate * ROUNDING_SIZE) / ROUNDING_SIZE; }

bool AreEqual(const ContainerLists& a, const ContainerLists& b)
{
    // Order counts, both of the containers and of the ids in each: a list holding a, b differs
    // from one holding b, a.
    return std::ranges::equal(a.list, b.list, {}, &SerializableList<std::string>::list,
                              &SerializableList<std::string>::list);
}

// Entries that a has beyond those of b go unnoticed, which is why IsEqual asks in both directions.
bool HoldsAllOf(const engine::Dictionary<std::string, std::string>& a,
                const engine::Dictionary<std::string, std::string>& b)
{
    return std::ranges::all_of(b, [&](const auto& entry) {
        const std::string* text = a.Find(entry.first);
        return text && *text == entry.second;
    });
}

} // namespace

SavableStaticItemData::SavableStaticItemData(std::string id, const SavableComponents& components, float version)
    : id(std::move(id)), version(version)
{
    // A component without data is left out with a warning and the record is still made. The
    // warnings use this->id because the parameter has been moved from.
    for (int index = 0; const auto& [key, component] : components) {
        std::string json = component ? component->GetComponentDataJSON() : std::string();
        if (!component)
            Log::WarningFormat("ComponentData is null at index {0}, key:{1}, itemID: {2}", index, key, this->id);
        else if (json.empty())
            Log::WarningFormat("Component JSON is null or empty at index {0}, key:{1}, itemID: {2}", index, key,
                               this->id);
        else
            componentsData[key] = std::move(json);
        // Skipped components count too, so the index in a warning is the position among all
        // components.
        ++index;
    }
}

// Changes this record alone; lists in other records still name the old id.
void SavableStaticItemData::ResetID(std::string_view name) { id = SavableStaticItem::GetRandomItemID(name); }

void SavableStaticItemData::Fields(engine::FieldVisitor& f)
{
    f("id", id);
    f("componentsData", componentsData);
    f("version", version);
}

void SavableStaticContainerData::Fields(engine::FieldVisitor& f)
{
    SavableStaticItemData::Fields(f);
    f("containersData", containersData);
}

SavableItemData::SavableItemData(SavableStaticContainerData base, std::string prefabName, engine::Vec3 position,
                                 bool isInsideOtherObject)
    : SavableStaticContainerData(std::move(base)),
      prefabName(std::move(prefabName)),
      position{Rounded(position.x), Rounded(position.y), Rounded(position.z)},
      isInsideOtherObject(isInsideOtherObject)
{
}

bool SavableItemData::UpdateContainerData(const ContainerLists& lists)
{
    // Returns true when the lists differed and were replaced, which tells the caller that there is
    // something to save.
    if (AreEqual(containersData, lists))
        return false;
    containersData = lists;
    return true;
}

bool SavableItemData::IsEqual(const SavableItemData& other) const
{
    // Moves of up to MIN_DISTANCE_CHANGE count as no change. Height matters outside containers
    // only and must then match exactly: two records that differ just in z are equal inside a
    // container and unequal outside. The id, version and prefab name are not compared.
    return Distance(position.XY(), other.position.XY()) <= MIN_DISTANCE_CHANGE &&
           isInsideOtherObject == other.isInsideOtherObject &&
           (isInsideOtherObject || position.z == other.position.z) && AreEqual(containersData, other.containersData) &&
           HoldsAllOf(componentsData, other.componentsData) && HoldsAllOf(other.componentsData, componentsData);
}

void SavableItemData::Fields(engine::FieldVisitor& f)
{
    SavableStaticContainerData::Fields(f);
    f("prefabName", prefabName);
    f("position", position);
    f("isInsideOtherObject", isInsideOtherObject);
}

} // namespace VidorudIvode
