/*
 * Turns typed text into items in the current room. Draw hands the field to OnSubmit, which starts
 * SpawnAll. That routine splits the text and asks ItemPrefabsData for an item name for each piece.
 * Only when none matches does it search the styling catalogue, and then each garment found is
 * spawned.
 */
#include "game/devtools/items/SpawnItemByIDManager.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "game/devtools/CheatControls.h"
#include "game/devtools/items/ItemPrefabsData.h"
#include "game/items/ItemDraggableBase.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/outfits/catalogue/CategoriesSO.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/ScenesManagement.h"
#include "services/base/TextUtils.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

#include <algorithm>

using namespace Kivorra;
using TextUtils::ContainsIgnoringCase;

namespace VidorudIvode {

namespace {

constexpr float kLift = 2;   // above the camera's centre
constexpr float kSpread = 2; // to either side

/// The category with the longest name that the text contains.
const CategorySO* GetStylingItemCategory(const CategoriesSO& catalogue, std::string_view text)
{
    const CategorySO* best = nullptr;
    size_t longest = 0;
    // With categories Hat and HatBand, the text "HatBand_Red" contains both names and the longer
    // one wins. Between names of equal length the first stays, and an empty name never counts.
    for (const auto& category : catalogue.Categories())
        if (const std::string_view name = engine::NameOf(category->GetCategory());
            name.size() > longest && ContainsIgnoringCase(text, name)) {
            best = category.Get();
            longest = name.size();
        }
    if (!best)
        engine::LogInfo("No matching category found for text: {}", text);
    return best;
}

// Empty when the text names no category or names a hair category.
std::vector<const ItemBaseSO*> TryGetDressUpItems(std::string_view text)
{
    const CategoriesSO& catalogue = *AvatarStylingDataManager::CategoriesData();
    const CategorySO* named = GetStylingItemCategory(catalogue, text);
    std::vector<const ItemBaseSO*> found;
    if (!named || CategoryExtensions::IsHairCategory(named->GetCategory()))
        return found;
    // The NPC list is searched as well, and AddOnce keeps an entry that stands in both lists from
    // being spawned twice.
    for (const CategorySO* category : {named, static_cast<const CategorySO*>(catalogue.GetCategory(Category::NPC))}) {
        if (!category)
            continue;
        for (const auto& entry : category->DressupItems()) {
            // Most entries are not named after their category, as the text is.
            const std::string fullName = fmt::format("{}_{}", engine::NameOf(entry->GetCategory()), entry->Name());
            // An entry "Beanie_2" of category Hat becomes "Hat_Beanie_2", which contains
            // "Hat_Beanie".
            if (ContainsIgnoringCase(fullName, text))
                engine::AddOnce(found, entry.Get());
        }
    }
    return found;
}

// An entry without an age category is still spawned, with the ordinary styling template, after a
// warning.
std::string GetStylingPrefabName(const ItemBaseSO& entry)
{
    const bool hasAge = entry.Data().avatarAgeCategory != AvatarAgeCategory::None;
    if (!hasAge)
        engine::LogWarning("Item {} has no valid AvatarAgeCategory set", entry.Name());
    return std::string(hasAge && entry.IsToddlerItem() ? SavableItemLoader::TODDLER_ITEM_PREFAB_NAME
                                                       : SavableItemLoader::STYLING_ITEM_PREFAB_NAME);
}

/// A garment gets its look first, since its size decides where it fits.
void SpawnPrefab(const std::string& name, const ItemBaseSO* garment = nullptr)
{
    const SavableItem* prefab = SavableItemLoader::FindPrefabObject(name);
    if (!prefab)
        return;
    const engine::Vec2 centre = engine::Camera::Main()->GetTransform().Position().XY();
    const engine::Object& item = engine::Copy(prefab->GetObject(), engine::Vec3{centre.x, centre.y + kLift, 0});
    if (auto* styling = item.GetInChildren<StylingItemController>(); styling && garment)
        styling->ReplaceItem(*garment);
    // The random shift of up to 2 units to either side spreads out the items of one submission.
    item.Get<ItemDraggableBase>()->FindNewPlacementAtCameraCenter({engine::Random::Number(-kSpread, kSpread), 0, 0});
}

} // namespace

void SpawnItemByIDManager::Fields(engine::FieldVisitor& f)
{
    f("data", data);
    f.Shown("inputField", inputField);
    f.Method("SpawnSelf", this, &SpawnItemByIDManager::SpawnSelf);
}

void SpawnItemByIDManager::Created() { engine::Scenes::Keep(GetObject()); }

void SpawnItemByIDManager::SpawnSelf() { ToggleCopy(GetObject(), spawnedManager); }

void SpawnItemByIDManager::OnSubmit(const std::string& text) { StartRoutine(SpawnAll(text)); }

// Takes its own copy of the text, because the routine can be suspended while the field is edited.
engine::Routine SpawnItemByIDManager::SpawnAll(std::string text)
{
    // The scene is checked after the wait, as it may have changed meanwhile. Outside an area scene
    // the routine ends early and the field keeps its text.
    co_await SavableItemLoader::WaitForItems();
    if (!SceneNamesExtensions::IsAreaScene(ScenesManagement::GetActiveSceneNameEnum()))
        co_return;
    // "I_12_0\r\nteddy" becomes "I_12_0,,teddy", and the empty piece in the middle is skipped
    // below.
    std::ranges::replace_if(text, [](char c) { return c == '\r' || c == '\n'; }, ',');
    for (const std::string_view untrimmed : TextUtils::Split(text, ',')) {
        const std::string piece(TextUtils::Trim(untrimmed));
        if (piece.empty()) // every name contains it
            continue;
        // A piece gives one random item at most, but all garments that match.
        if (const auto name = data->GetPrefabName(piece))
            SpawnPrefab(*name);
        else
            for (const ItemBaseSO* entry : TryGetDressUpItems(piece))
                SpawnPrefab(GetStylingPrefabName(*entry), entry);
    }
    inputField.clear();
}

void SpawnItemByIDManager::Draw()
{
    constexpr float kFieldWidth = 24; // in font heights
    Widgets::BeginPanel("Spawn by id", {0.68f, 0.2f});
    ImGui::Dummy({kFieldWidth * ImGui::GetFontSize(), 0});
    if (Widgets::LineField("##ids", inputField, "I_12_0, teddy, Hat_Beanie", false))
        OnSubmit(inputField);
    ImGui::End();
}

} // namespace VidorudIvode
