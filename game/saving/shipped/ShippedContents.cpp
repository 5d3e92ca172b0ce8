/*
 * Turns a loaded scene into JSON text with one row per thing, and resolves the place names that
 * such rows use. Describe collects the holders below the scene's roots; RowOf and RowsIn then call
 * each other, so that contents nest under "holds" to whatever depth they have. Rows stay short by
 * leaving out what can be derived: a garment's text replaces its styling state, an avatar's own
 * keys replace several components, and "state" keeps what differs from the prefab. PlaceText
 * relies on FindPlace to shorten a path without changing which container it means.
 */
#include "game/saving/shipped/ShippedContents.h"

#include "engine/reflection/Records.h"
#include "engine/scene/Scenes.h"
#include "game/items/ItemBase.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/AvatarDataController.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/body/AvatarHeightSavableComponent.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/people/clothes/StylingItemDataComponent.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemLoader.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace VidorudIvode {

namespace {

using Rows = std::vector<std::string>;
using State = engine::Dictionary<std::string, std::string>; // JSON by component key

// Two decimals: 1.237 becomes 124 / 100 = 1.24. A small negative such as -0.004 rounds to -0,
// which adding 0 turns into 0.
float Rounded(float number) { return std::round(number * 100) / 100 + 0.0f; } // + 0: no "-0"

Rows RowsIn(const SavableStaticContainer& holder, const std::string& on);

/// "Raincoat:Yellow", or empty if the garment has colours that this form cannot express.
std::string GarmentText(const SavableItem& item, const std::string& json)
{
    StylingItemData record;
    engine::FromJson(json, record);
    const DressUpItemData& worn = record.dressUpItemData;
    const ItemBaseSO* known = AvatarStylingDataManager::GetItem(worn.itemID, worn.category);
    // The text holds no prefab name, so it is used only if the catalogue leads to this very
    // prefab. Otherwise the empty result makes RowOf write the prefab and the full styling state.
    if (!known || SavableItemLoader::GetGarmentPrefabName(*known) != item.PrefabName())
        return {};
    if (!worn.HasChanges(DressUpItemData::Of(*known->Clone())))
        return worn.itemID;
    Rows palettes;
    for (const DressUpItemPaletteData& color : worn.palettesData) {
        // Palettes are written by position alone, so the colour ids must run 0, 1, 2 in order with
        // a value of 0. Ids 0 and 1 can give "Raincoat:Yellow,Red"; ids 0 and 2 fail at the
        // second, when one palette has been collected.
        if (color.value != 0 || color.colorID != std::ssize(palettes))
            return {};
        palettes.push_back(color.paletteID);
    }
    return fmt::format("{}:{}", worn.itemID, fmt::join(palettes, ","));
}

/// What the avatar plays, by the keys of the animation tables.
Rows Plays(const SavableAvatar& avatar, const std::string& json)
{
    AvatarData record;
    engine::FromJson(json, record);
    Rows keys;
    for (const AnimationInfo& info : record.animationsInfo)
        if (const AnimationData* data = info.GetAnimationData(avatar.GetAnimationController()->GetAnimationsData());
            data && data->Path().starts_with(ShippedContents::ANIMATIONS_FOLDER))
            keys.push_back(fmt::format("\"{}\"", data->Path().substr(ShippedContents::ANIMATIONS_FOLDER.size())));
    return keys;
}

/// Removes what the row expresses by keys of its own, or what follows from where the avatar is and what it wears.
std::string AvatarMembers(const SavableAvatar& avatar, State& state)
{
    std::string members =
        fmt::format(R"(, "id": "{}", "height": {})", avatar.OriginalID(), Rounded(avatar.AlphaValue()));
    // Has to be read before the loop below removes this component from the state.
    if (const Rows plays = Plays(avatar, state[AvatarDataController::COMPONENT_KEY]); !plays.empty())
        members += fmt::format(R"(, "plays": [{}])", fmt::join(plays, ", "));
    for (const char* key :
         {AvatarDataController::COMPONENT_KEY, AvatarHeightSavableComponent::AVATAR_HEIGHT_COMPONENT_KEY,
          "AvatarParentDataSavableComponent", "CustomHeadBounds"})
        state.Remove(key);
    return members;
}

/// The states that differ from those of a new item.
Rows ChangesIn(const State& state, const SavableItem& item)
{
    const SavableItem* made = SavableItemLoader::FindPrefabObject(item.PrefabName());
    Rows changes;
    // A component that the prefab lacks is kept, and without a prefab all of them are. The
    // comparison is by JSON text, so even a difference in formatting counts as a change.
    for (const auto& [key, json] : state)
        if (const ISavableComponent* fresh = made ? made->GetSavableComponent(key) : nullptr;
            !fresh || fresh->GetComponentDataJSON() != json)
            changes.push_back(fmt::format(R"("{}": {})", key, json));
    return changes;
}

std::string RowOf(SavableItem& item, const std::string& where)
{
    // A copy, so that the removals below do not touch the item's own data.
    State state = item.GetStaticItemData().componentsData;
    const std::string styling(SavableItemLoader::STYLING_ITEM_DATA_COMPONENT_NAME);
    const std::string garment = state.Contains(styling) ? GarmentText(item, state[styling]) : "";
    if (!garment.empty()) {
        state.Remove(styling);
        state.Remove(DragActionStylingItemUnfold::COMPONENT_KEY); // follows from where it lies or hangs
    }
    std::string row = garment.empty() ? fmt::format(R"({{"is": "{}")", item.PrefabName())
                                      : fmt::format(R"({{"garment": "{}")", garment);
    if (const auto* avatar = item.As<SavableAvatar>())
        row += AvatarMembers(*avatar, state);
    // Contents are placed relative to their parent, loose things in the scene. The z is not
    // written; for loose things the order of rows in Describe replaces it.
    const engine::Vec3 at =
        item.IsInsideOtherObject() ? item.GetTransform().LocalPosition() : item.GetTransform().Position();
    row += fmt::format(R"({}, "at": [{}, {}])", where, Rounded(at.x), Rounded(at.y));
    if (const Rows changes = ChangesIn(state, item); !changes.empty())
        row += fmt::format(R"(, "state": {{{}}})", fmt::join(changes, ", "));
    // Nested rows get no "on", because the row around them already tells whose they are.
    if (const Rows held = RowsIn(item, {}); !held.empty())
        row += fmt::format(R"(, "holds": [{}])", fmt::join(held, ", "));
    return row + "}";
}

std::string PlaceText(const SavableStaticContainer& holder, size_t index)
{
    const std::string path = ShippedContents::PlacePath(holder, index);
    // Without "/Items" in the path, rfind gives npos and the whole path is kept.
    const std::string shorter = path.substr(0, path.rfind("/Items"));
    // The short form must lead back to the same container. If container 0 is "Shelf/Top/Items" and
    // container 1 is "Shelf/Items", then "Shelf" finds 0, so container 1 keeps its full path.
    return ShippedContents::FindPlace(holder, shorter) == index ? shorter : path;
}

Rows RowsIn(const SavableStaticContainer& holder, const std::string& on)
{
    Rows rows;
    for (size_t i = 0; i < holder.Containers().size(); ++i) {
        const ItemsContainer* container = holder.Containers()[i].container.Get();
        if (!container)
            continue;
        // A single container needs no name, as FindPlace takes an empty place for the first one.
        const std::string place =
            holder.Containers().size() == 1 ? "" : fmt::format(R"(, "place": "{}")", PlaceText(holder, i));
        for (const engine::Ref<ItemBase>& item : container->GetItemsCopy())
            if (item && !item->DestroyCallbackAdded() && item->GetSavableItem())
                rows.push_back(RowOf(*item->GetSavableItem(), on + place));
    }
    return rows;
}

bool IsOfOtherScene(SavableStaticContainer& holder)
{
    const auto* portal = holder.As<SavableStaticContainerPortal>();
    return portal && portal->IsFromOtherScene();
}

} // namespace

std::string ShippedContents::Describe(const engine::Scene& scene)
{
    Rows rows;
    std::vector<SavableItem*> loose;
    for (const engine::Object* root : scene.Roots())
        for (SavableStaticContainer* holder : root->GetAllInChildren<SavableStaticContainer>())
            if (auto* item = holder->As<SavableItem>(); item && !item->IsInsideOtherObject())
                loose.push_back(item);
            else if (!item && !IsOfOtherScene(*holder))
                std::ranges::move(RowsIn(*holder, fmt::format(R"(, "on": "{}")", holder->OriginalID())),
                                  std::back_inserter(rows));
    // Descending z: 3 comes before 1, and things with equal z keep the order in which they were
    // found.
    std::ranges::stable_sort(loose, std::greater(), // later rows are drawn in front
                             [](const SavableItem* item) { return item->GetTransform().Position().z; });
    for (SavableItem* item : loose)
        rows.push_back(RowOf(*item, {}));
    return fmt::format("{{\"things\": [\n    {}\n]}}\n", fmt::join(rows, ",\n    "));
}

// The container's path relative to its holder: "Room/Shelf/Top/Items" below "Room/Shelf" gives
// "Top/Items". The minimum covers a null container and one on the holder's own object, both of
// which give an empty path. The index must be in range.
std::string ShippedContents::PlacePath(const SavableStaticContainer& holder, size_t index)
{
    const ItemsContainer* container = holder.Containers()[index].container.Get();
    const std::string path = container ? container->GetObject().Path() : std::string();
    return path.substr(std::min(path.size(), holder.GetObject().Path().size() + 1));
}

// The first match wins, and nullopt means none. A prefix counts only up to a slash, so "Top" finds
// "Top/Items" but not "Topmost/Items".
std::optional<size_t> ShippedContents::FindPlace(const SavableStaticContainer& holder, std::string_view place)
{
    for (size_t i = 0; i < holder.Containers().size(); ++i)
        if (const std::string path = PlacePath(holder, i);
            place.empty() || path == place || path.starts_with(fmt::format("{}/", place)))
            return i;
    return {};
}

} // namespace VidorudIvode
