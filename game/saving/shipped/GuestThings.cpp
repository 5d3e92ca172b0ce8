/*
 * Keeps a floor position inside a save record until the scene is loaded. FloorPlace::Of works from
 * records alone, so it names the furniture or person beside the spot by id and container index.
 * Leave writes that place as JSON into the item's own component data under kPlaceKey. Find must
 * run after the room's items and avatars are loaded: it reads the JSON back, and PositionOf turns
 * the id into a position.
 */
#include "game/saving/shipped/GuestThings.h"

#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "engine/render/Camera.h"
#include "game/core/TransformExtensions.h"
#include "game/core/records/DataManager.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/bar/AvatarParentDataSavableComponent.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableIDs.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr const char* kPlaceKey = "FloorPlace"; // no component has it, so the item's next save drops it

// Index of the first list that contains the avatar: with lists [a] and [b, c], "c" gives 1. A
// missing furniture record counts as no lists, so it gives -1, as does an avatar found in none.
int ContainerOf(const std::string& avatarID, const std::string& furnitureID, const std::string& sceneName)
{
    const auto furniture = DataManager::LoadData<SavableStaticContainerData>(furnitureID, sceneName);
    const auto lists = furniture ? furniture->containersData.list : std::vector<SerializableList<std::string>>();
    const auto holder = std::ranges::find_if(
        lists, [&](const auto& ids) { return std::ranges::find(ids.list, avatarID) != ids.list.end(); });
    return holder == lists.end() ? -1 : static_cast<int>(holder - lists.begin());
}

engine::Vec2 PositionOf(const FloorPlace& place)
{
    SavableStaticItem* beside = SavableIDs::Find(place.besideID);
    if (!beside) // thrown away since
        return engine::Camera::Main()->GetTransform().Position().XY();
    const auto* furniture = beside->As<SavableStaticContainer>();
    // The index comes from a record, so it is checked against the loaded furniture. With -1 the
    // place falls back to the object's own position.
    const bool isKnown = furniture && place.container >= 0 && place.container < std::ssize(furniture->Containers());
    const ItemsContainer* seat = isKnown ? furniture->Containers()[place.container].container.Get() : nullptr;
    return (seat ? seat->GetTransform() : beside->GetTransform()).Position().XY();
}

} // namespace

void FloorPlace::Fields(engine::FieldVisitor& f)
{
    f("position", position);
    f("besideID", besideID);
    f("container", container);
}

FloorPlace FloorPlace::Of(const SavableItemData& avatar, const std::string& sceneName)
{
    FloorPlace place{avatar.position, {}, -1};
    if (!avatar.isInsideOtherObject) {
        // A place still waiting in the record wins over the record's position, so it survives
        // being read and left again.
        if (const std::string* json = avatar.componentsData.Find(kPlaceKey)) // a toddler whom a guest has left there
            engine::FromJson(*json, place);
        return place;
    }
    place.besideID = AvatarParentData::Of(avatar).value_or(AvatarParentData()).parentID;
    // A toddler carried by an adult takes the adult's place: if the adult sits on a sofa, the
    // result is the sofa's id and the adult's container there. The call does not nest further,
    // since the carrier fails the toddler test.
    const auto carrier = DataManager::LoadData<SavableItemData>(place.besideID, SaveFolders::AVATARS_SLOTS_DATA);
    if (carrier && carrier->prefabName == PrefabNameExtensions::AVATAR_PREFAB_NAME &&
        avatar.prefabName == PrefabNameExtensions::AVATAR_TODDLER_NAME)
        return Of(*carrier, sceneName); // who may be sent home, too
    place.container = ContainerOf(avatar.id, place.besideID, sceneName);
    return place;
}

bool GuestThings::Leave(const std::string& id, std::string_view folder, const FloorPlace& place)
{
    auto held = DataManager::LoadData<SavableItemData>(id, folder);
    if (!held)
        return false;
    // Find skips what is inside something, so the flag must be cleared for the place to be used.
    held->isInsideOtherObject = false;
    held->position = place.position;
    held->SetComponentJSON(kPlaceKey, engine::ToJson(place));
    SavableItem::SaveData(*held);
    return true;
}

std::vector<engine::Ref<ItemDraggable>> GuestThings::Find()
{
    std::vector<engine::Ref<ItemDraggable>> found;
    const auto add = [&](const auto& loaded) {
        for (const auto& item : loaded) {
            const bool isLoose = item && item->HeldItemData() && !item->HeldItemData()->isInsideOtherObject;
            const std::string* json = isLoose ? item->HeldItemData()->componentsData.Find(kPlaceKey) : nullptr;
            auto* draggable = json ? item->template Get<ItemDraggable>() : nullptr;
            FloorPlace place;
            if (!draggable || !engine::FromJson(*json, place))
                continue;
            // With no besideID the position that Leave wrote into the record already counts, and
            // nothing is moved.
            if (!place.besideID.empty())
                TransformExtensions::SetPosition(draggable->GetTransform(), {PositionOf(place), 0});
            found.emplace_back(*draggable);
        }
    };
    add(SavableItemLoader::LoadedItems());
    add(SavableItemLoader::LoadedAvatars());
    return found;
}

} // namespace VidorudIvode
