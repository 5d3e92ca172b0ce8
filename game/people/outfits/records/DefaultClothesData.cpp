/*
 * Tracks, per avatar, which halves of the body (Top, Shorts) were left bare by a garment covering
 * both, and which defaults were taken off. The static methods load the record, change it and write
 * it back, so nothing is held in memory between calls. ComeBack then weighs both lists: a default
 * returns only for a half that is uncovered and not taken off. Garments that cover neither half
 * leave the record alone.
 */
#include "game/people/outfits/records/DefaultClothesData.h"

#include "engine/core/Lists.h"
#include "game/core/records/DataManager.h"
#include "game/people/outfits/SkinData.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/records/OutfitChange.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr std::string_view kFile = "DefaultClothes";

DefaultClothesData Load(std::string_view avatarID)
{
    // An avatar without a record starts with two empty lists, so nothing comes back for it.
    return DataManager::LoadData<DefaultClothesData>(kFile, avatarID, DataManager::GLAM_CHANGES_ROOT_FOLDER)
        .value_or(DefaultClothesData());
}

void Save(const DefaultClothesData& record, std::string_view avatarID)
{
    // Must stay alive until SaveData has run, since the scope of the change ends with it.
    const OutfitChange change;
    DataManager::SaveData(kFile, record, avatarID, DataManager::GLAM_CHANGES_ROOT_FOLDER);
}

bool Has(const std::vector<Category>& list, Category category)
{
    return std::ranges::find(list, category) != list.end();
}

/// Top, Shorts, both, or none if it is not worn on the body.
std::vector<Category> HalvesUnder(Category garment)
{
    std::vector<Category> halves{Category::Top, Category::Shorts};
    std::erase_if(halves,
                  [garment](Category half) { return !CategoriesSettingsManager::IsConflicting(garment, half); });
    return halves;
}

} // namespace

void DefaultClothesData::Fields(engine::FieldVisitor& f)
{
    f("uncovered", uncovered);
    f("takenOff", takenOff);
}

bool DefaultClothesData::ComeBack(Category category) const
{
    return Has(uncovered, category) && !Has(takenOff, category);
}

/// A top or a bottom leaves its half bare for good; what covers both only until the next of them.
void DefaultClothesData::Uncover(const ItemBaseSO& garment)
{
    const std::vector<Category> halves = HalvesUnder(garment.GetCategory());
    // Example: swapping a dress for a top lists both halves. Replacing that top later removes Top,
    // while Shorts stays listed until a bottom is replaced or taken off.
    for (const Category half : halves)
        if (halves.size() == 1)
            std::erase(uncovered, half);
        else
            engine::AddOnce(uncovered, half);
}

DefaultClothesData DefaultClothesData::OnPutOn(const ItemBaseSO& garment,
                                               const std::vector<std::shared_ptr<ItemBaseSO>>& replaced,
                                               std::string_view avatarID)
{
    DefaultClothesData record = Load(avatarID);
    const std::vector<Category> halves = HalvesUnder(garment.GetCategory());
    // Nothing is saved here, but the caller still gets the loaded lists to ask ComeBack.
    if (halves.empty())
        return record;
    for (const std::shared_ptr<ItemBaseSO>& old : replaced)
        record.Uncover(*old);
    // A dress lifts no mark: if Shorts was taken off, then a dress put on and swapped for a top,
    // Shorts still stays off.
    if (halves.size() == 1)
        std::erase(record.takenOff, halves.front());
    Save(record, avatarID);
    return record;
}

void DefaultClothesData::OnTakenOff(const ItemBaseSO& garment, std::string_view avatarID)
{
    const std::vector<Category> halves = HalvesUnder(garment.GetCategory());
    if (halves.empty())
        return;
    DefaultClothesData record = Load(avatarID);
    record.Uncover(garment);
    if (CategoriesSettingsManager::GetCategoriesSettings().IsDefaultItem(garment))
        for (const Category half : halves)
            engine::AddOnce(record.takenOff, half);
    Save(record, avatarID);
}

void DefaultClothesData::OnCustomizationSceneEnd(const std::vector<std::shared_ptr<SkinData>>& wornItems,
                                                 std::string_view avatarID)
{
    DefaultClothesData record = Load(avatarID);
    const auto isCovered = [&](Category half) {
        return std::ranges::any_of(wornItems, [half](const std::shared_ptr<SkinData>& worn) {
            return CategoriesSettingsManager::IsConflicting(worn->GetCategory(), half);
        });
    };
    // Unlike in OnPutOn, a dress counts here for both halves. The uncovered list is not touched.
    if (std::erase_if(record.takenOff, isCovered) > 0)
        Save(record, avatarID);
}

} // namespace VidorudIvode
