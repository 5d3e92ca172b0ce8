#pragma once

#include "engine/reflection/Enum.h"
#include "game/core/names/AvatarEnums.h"

namespace VidorudIvode {

/// The body slot in which an item is worn. The numbers are saved in records.
ENGINE_ENUM(Category, Ignore = -1, NPC = 0, Eyeshadow = 1, Top = 2, Shorts = 3, Body = 4, Earrings = 5, Jacket = 6,
            Shoes = 7, Brows = 8, Face_Paint = 9, Mouth = 10, Eyes = 11, Apron = 12, Hair_Back = 13, Hair_Fringe = 14,
            Hair_Main = 15, Pants = 16, Hat = 17, Hair_Base = 18, Eyelashes = 19, Beards = 20, Face_Accessory = 21,
            Face_Feature = 22, Dresses = 23, Glasses = 24, Neck_Accessories = 25, Rompers = 26, Skirts = 27,
            Jewelry = 28, Heels = 29, Sandals = 30, Bracelet = 31, Gloves = 32, Belt = 33, Beard_Foam = 34, Socks = 35,
            Iris = 36, Head_Accessories = 37, Face_Mask = 38, Top_Accessories = 39, Full_Body_Front = 40,
            Face_Earrings = 41, Full_Body_Back = 42, Scene_Item = 43, Hair_Full = 44, Nose = 45, Wings = 46,
            Swimwear_OnePiece = 47, Face_Care = 48, Swimwear_TwoPiece_Bottom = 49, Swimwear_TwoPiece_Top = 50,
            Rollerblades = 51, Stacked_Glasses = 52, Cape = 53, Diaper = 1001, Onesie = 1002, Pacifier = 1003,
            Wrap = 1004)

/// The groups of categories that are fixed in code. Conflicts and defaults are content: DressUpCategoriesSettings.
class CategoryExtensions {
    using enum Category;

public:
    static constexpr Category BOTTOM_CATEGORIES[] = {Shorts, Pants, Skirts, Swimwear_TwoPiece_Bottom};
    static constexpr Category FULL_BODY_CATEGORIES[] = {Dresses, Rompers, Swimwear_OnePiece};
    static constexpr Category TOP_CATEOGIRES[] = {Top, Swimwear_TwoPiece_Top}; // spelled so
    static constexpr Category MAKEUP_CATEGORIES[] = {Face_Mask, Beard_Foam, Brows,      Eyelashes,
                                                     Face_Care, Eyeshadow,  Face_Paint, Mouth};
    // clang-format off
    static constexpr Category CLOTHES_CATEGORIES[] = {
        Top, Shoes, Shorts, Earrings, Jacket, Pants, Hat, Glasses, Skirts, Neck_Accessories, Dresses, Rompers,
        Apron, Heels, Sandals, Jewelry, Bracelet, Belt, Gloves, Socks, Face_Earrings, Full_Body_Back,
        Full_Body_Front, Top_Accessories, Head_Accessories, Face_Mask, Scene_Item, Swimwear_TwoPiece_Top,
        Swimwear_TwoPiece_Bottom, Swimwear_OnePiece, Rollerblades, Stacked_Glasses, Cape, Diaper, Onesie,
        Pacifier, Wrap};
    // clang-format on
    static constexpr Category BABY_CATEGORIES[] = {Wrap};
    static constexpr Category ALL_AGE_CATEGORIES[] = {Eyes,       Eyelashes, Brows,           Mouth, Face_Feature,
                                                      Face_Paint, Glasses,   Stacked_Glasses, Hat,   Head_Accessories};

    static bool IsHairCategory(Category category);
    static bool IsMakeupCategory(Category category);
    /// Stands for several pieces and is never worn itself.
    static bool IsCustomCategory(Category category) { return category == Category::Hair_Full; }
    static bool IsAvatarHeadCategory(Category category);
    static bool IsBottomCategory(Category category);
    static bool IsTopCategory(Category category);
    static bool IsFullBodyCategory(Category category);
    static bool IsRequiredCategory(Category category);
    /// Both are on one tab of the dress-up screen. Symmetric, but not transitive.
    static bool IsSameSubcategory(Category category, Category categoryToCompare);
    /// The default ages of an item that specifies none.
    static AvatarAgeCategory GetAvatarAgeCategory(Category category, bool isToddlerItem);
};

} // namespace VidorudIvode
