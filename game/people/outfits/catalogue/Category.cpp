/*
 * Answers which group a category belongs to by searching fixed tables, some here and some in the
 * header. The broader tests combine the narrower ones, so adding a category to one table can
 * change several answers: a new hair category also counts as a head category. Nothing is stored
 * between calls.
 */
#include "game/people/outfits/catalogue/Category.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

namespace {

using enum Category;

constexpr Category kHair[] = {Hair_Back, Hair_Fringe, Hair_Main, Hair_Base, Hair_Full};
constexpr Category kHeadBesidesHair[] = {Eyeshadow,    Earrings,      Brows,      Face_Paint, Mouth,
                                         Eyes,         Hat,           Eyelashes,  Beards,     Face_Accessory,
                                         Face_Feature, Glasses,       Beard_Foam, Iris,       Head_Accessories,
                                         Face_Mask,    Face_Earrings, Nose};
// Each pair is listed in one order only; IsSameSubcategory() tries both.
constexpr std::pair<Category, Category> kSharedTabs[] = {
    {Top_Accessories, Apron},
    {Swimwear_TwoPiece_Bottom, Swimwear_OnePiece},
    {Swimwear_TwoPiece_Top, Swimwear_OnePiece},
    {Rollerblades, Shoes},
    {Glasses, Stacked_Glasses},
    {Wings, Cape},
    {Shorts, Diaper},
};

bool IsIn(const auto& group, Category category) { return std::ranges::count(group, category) > 0; }

} // namespace

bool CategoryExtensions::IsHairCategory(Category category) { return IsIn(kHair, category); }
bool CategoryExtensions::IsMakeupCategory(Category category) { return IsIn(MAKEUP_CATEGORIES, category); }
bool CategoryExtensions::IsBottomCategory(Category category) { return IsIn(BOTTOM_CATEGORIES, category); }
bool CategoryExtensions::IsTopCategory(Category category) { return IsIn(TOP_CATEOGIRES, category); }
bool CategoryExtensions::IsFullBodyCategory(Category category) { return IsIn(FULL_BODY_CATEGORIES, category); }

bool CategoryExtensions::IsAvatarHeadCategory(Category category)
{
    return IsHairCategory(category) || IsIn(kHeadBesidesHair, category);
}

// Covers the lower body, the upper body, and pieces that cover both, such as Dresses.
bool CategoryExtensions::IsRequiredCategory(Category category)
{
    return IsBottomCategory(category) || IsTopCategory(category) || IsFullBodyCategory(category);
}

bool CategoryExtensions::IsSameSubcategory(Category category, Category categoryToCompare)
{
    // Only direct pairs count. Both two-piece swimwear categories match Swimwear_OnePiece, yet
    // they do not match each other.
    return category == categoryToCompare || std::ranges::any_of(kSharedTabs, [&](const auto& tab) {
               return tab == std::pair(category, categoryToCompare) || tab == std::pair(categoryToCompare, category);
           });
}

AvatarAgeCategory CategoryExtensions::GetAvatarAgeCategory(Category category, bool isToddlerItem)
{
    using enum AvatarAgeCategory;
    // A toddler item gets exactly one age: Wrap gives Baby, and Hat gives Toddler.
    if (isToddlerItem)
        return IsIn(BABY_CATEGORIES, category) ? Baby : Toddler;
    // Ages are combined as flags here: Hat gives all three, whereas Top gives Adult alone.
    return IsIn(ALL_AGE_CATEGORIES, category) ? Adult | Toddler | Baby : Adult;
}

} // namespace VidorudIvode
