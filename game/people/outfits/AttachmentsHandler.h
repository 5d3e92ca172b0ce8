#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/people/outfits/AnimationSkinsData.h"
#include "game/people/outfits/FlippableAttachmentDataController.h"
#include "game/people/outfits/SkinData.h"

#include <list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace VidorudIvode {

class AttachmentHandlerTempData;
class SavableAvatar;

/// How AttachmentsHandler::SetItem puts an item on. The defaults suit an item from the world.
struct SetItemOptions {
    bool randomColor = false;
    const DressUpItemData* dressUpItemData = nullptr; // saved colours
    bool removeTopSleeves = false;
    bool trySetMissingItem = true;     // a top brings a bottom, and the other way round
    bool cloneItemBase = true;         // wear a private copy, except in the dress-up screen
    bool tryRemoveSelectedItem = true; // what is worn already comes off instead
};

/// The outfit engine of one skeleton: the worn items, the rules between them, and the one skin that
/// is built of them. See docs/outfits.md.
class AttachmentsHandler final : public engine::Component {
public:
    using WornItems = std::vector<std::shared_ptr<SkinData>>; // later ones cover earlier ones
    using SkinNames = std::vector<std::string>;
    using Categories = std::vector<Category>;

    /// While one lives, outfit changes do not rebuild the skin; the end of the outermost does, once.
    class Batch {
    public:
        explicit Batch(AttachmentsHandler& handler) : handler(handler) { handler.IncreaseAssetLoadingCount(kAmount); }
        ~Batch() { handler.IncreaseAssetLoadingCount(-kAmount); }
        Batch(const Batch&) = delete;
        Batch& operator=(const Batch&) = delete;

    private:
        static constexpr int kAmount = 100;
        AttachmentsHandler& handler;
    };

    AvatarAgeCategory GetAvatarAgeCategory() const { return avatarAgeCategory; }
    void SetAge(AvatarAgeCategory age) { avatarAgeCategory = age; }
    void SetVisible(bool visible);
    engine::Skeleton& GetSkeleton() const { return *skeletonAnimation; }
    SavableAvatar* GetSavableAvatar() const { return savableAvatar.Get(); } // null on mannequins
    AttachmentHandlerTempData* TempData() const { return tempData.Get(); }

    // What is worn. A worn item lives until it comes off: keep it longer with ItemBaseSO::Hold.
    const WornItems& GetSkinsData() const { return skinsData; }
    SkinData* GetSkinData(Category category) const;
    ItemBaseSO* GetDressUpItem(Category category) const;
    ItemBaseSO* GetDressUpItem(std::string_view itemID) const;
    /// What is worn in the category, else in one that conflicts with it.
    ItemBaseSO* GetDressUpItemOrConflicting(Category category) const;
    bool IsItemSelected(Category category) const { return GetSkinData(category) != nullptr; }
    bool IsItemSelected(std::string_view itemID) const { return GetDressUpItem(itemID) != nullptr; }
    // The last one worn of the category's tab in the dress-up screen.
    SkinData* GetLastSetDressUpSkinDataFromSubcategory(Category category) const;
    ItemBaseSO* GetLastSelectedDressUpItemFromSubcategory(Category category) const;
    /// The saved forms of all that is worn.
    std::vector<DressUpItemData> GetItems() const;

    // Putting on and taking off. Nothing here saves: see AvatarStylingDataManager.
    void SetItem(ItemBaseSO* item, SetItemOptions options = {});
    /// For items from the world: only if the age may wear it.
    void SetItemExternal(ItemBaseSO* item);
    /// With its extra items. True when it was worn, also when its category cannot be removed.
    bool TryRemoveItem(const ItemBaseSO& item);
    /// Also what conflicts with the category. The caller refreshes.
    void RemoveCurrentItem(Category category, bool triggerAction = true, bool trySetDefaultItem = false);
    /// Replaces all that is worn. The caller refreshes.
    void SetSkinData(WornItems worn);
    /// Recolours the selected colour slot of the last item of the category's tab. NPC: the screen's category.
    void SetColor(const ColorPalette* palette, Category category, bool updateSkin);
    /// A random outfit, of that clothes version where there is one. Undoable in the dress-up screen.
    void RandomizeAvatar(bool playFX, float clothesVersion);
    /// Back to the default outfit. Undoable in the dress-up screen.
    void RemoveAll();

    // Rules (AttachmentsHandler.Rules.cpp)
    /// Adds a top to a lone bottom, or a bottom to a lone top. Returns the added item, or null.
    std::shared_ptr<ItemBaseSO> TrySetMissingItem(const ItemBaseSO& addedItem, bool setDefaultItem);
    /// Shows the worn top or dress with or without its sleeves.
    void SetLastTop(bool removeSleeves);
    void TryReApplySleeves();
    void ClearLastTopItem() { lastTopItem = nullptr; }
    void ClearLastBottomItem() { lastBottomItem = nullptr; }
    void ClearLastDressItem() { lastDressItem = nullptr; }
    /// For a figure that becomes somebody else: takes everything off, and forgets the remembered clothes and the skins
    /// of animations.
    void ForgetWearer();

    // Loading (AttachmentsHandler.Loading.cpp)
    struct LoadedOutfit {
        bool isCustom; // false: the default outfit was put on
        std::vector<ItemBaseSO*> loadedItems;
    };
    /// Without default clothes the skeleton is invisible until its next refresh.
    void ResetAvatar(bool setDefaultClothes);
    /// Takes nothing off: reset first.
    LoadedOutfit LoadAvatar(const std::string& avatarID);
    /// Returns the catalogue items that were put on.
    std::vector<ItemBaseSO*> SetItemsFromList(std::vector<DressUpItemData> records, bool setDefaultColor);

    // The combined skin (AttachmentsHandler.Skins.cpp)
    static constexpr std::string_view kDefaultItemSkin = "items/item_default";
    /// Rebuilds the skin now, even inside a batch. The pose is always recomputed from the setup pose.
    void RefreshSkeleton();
    void IncreaseAssetLoadingCount(int amount);
    bool AddItemSkin(std::string_view skinName, bool refreshSkeleton, const SkinNames& previousSkins = {});
    void RemoveItemSkin(std::string_view skinName, bool refreshSkeleton);
    void RemoveSkin(std::string_view skinName, bool refreshSkeleton); // from all three sets
    // Each replaces one set: custom skins cover emotion skins, and those item skins.
    void UpdateItemSkins(const SkinNames& skinNames, const Categories& excludedCategories = {});
    void UpdateEmotionSkins(const SkinNames& skinNames, const Categories& excludedCategories = {});
    void UpdateCustomSkins(const SkinNames& skinNames, const Categories& excludedCategories = {});
    /// This skeleton's own copy of an animation skin, which it shows in place of the shared one from now on.
    engine::Skin& GetOwnSkin(const engine::Skin& shared);
    /// Hides the worn mouth and adds an animation's skins to the emotion set.
    void TryEnableCustomMouth(const SkinNames& skinNames);
    void SetDefaultMouthSkin();

    // Prints that read the right way round in both facings
    bool IsFlipped() const;
    void UpdateFlippedAttachments() { SetFlippedAttachments(IsFlipped()); }
    void SetFlippedAttachments(bool flipped);
    /// The same on a copy of the figure.
    void SetFlippedAttachmentsOn(engine::Skeleton& other, bool flipped) const { flippable.Show(other, flipped, true); }

    engine::Event<ItemBaseSO&, bool> OnItemAdded; // true: a single change, outside a batch
    engine::Event<Category> OnItemChanged;
    engine::Event<ItemBaseSO&> OnItemRemoved; // for each piece that comes off
    engine::Event<Category> OnItemColorChanged;
    engine::Event<> OnSkinReset;
    engine::Event<> OnAttachmentSet;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    void InitSkin();
    void PutOn(ItemBaseSO& item, const SetItemOptions& options);
    WornItems TakeOffCategory(Category category);
    void LogRemoved(const SkinData& worn) const;
    std::vector<std::string> WornItemIDs() const;

    // One worn item's skin (AttachmentsHandler.Attachments.cpp)
    void ApplyAttachments(ItemBaseSO& item, const ColorPalette* randomPalette, const DressUpItemData* record,
                          bool removeSleeves);
    SkinData* UpdateSkinData(ItemBaseSO& item, const DressUpItemData* record);
    bool IsAttachmentCanBeAdded(const AttachmentData& data, const ItemBaseSO& item, bool removeSleeves) const;
    bool IsCorrectIrisImage(const AttachmentData& data) const;
    void ApplyAttachment(SkinData& worn, ColorPalette* palette, const AttachmentData& data,
                         const DressUpItemData* record);
    void TrySetAttachment(SkinData& worn, const AttachmentData& data, engine::Sprite& sprite,
                          ColorPalette::MaterialPtr material);
    void RemoveNotUsedAttachments(const ItemBaseSO& item);

    void RememberItem(ItemBaseSO& item);
    bool IsWorn(const std::shared_ptr<ItemBaseSO>& item) const;
    std::shared_ptr<ItemBaseSO> SetCounterpart(std::shared_ptr<ItemBaseSO> remembered, Category category,
                                               bool setDefaultItem);
    bool ShouldRemoveSleeves(const ItemBaseSO& item) const;
    void TryRemoveSleeves(const ItemBaseSO& item);
    void ReApply(std::shared_ptr<ItemBaseSO> item, bool removeSleeves);
    void TryRemovePreviousHairItems(const ItemBaseSO& item);
    bool TrySetCustomBehavior(ItemBaseSO& item);
    void TryRemoveEyelashes(const ItemBaseSO& item);
    void TrySetExtraItems(const ItemBaseSO& item, const ColorPalette* randomPalette);
    void TryAddEyelashes(const ItemBaseSO& item);
    void TrySetEyeshadow(std::shared_ptr<ItemBaseSO> selector, bool tryRemove);
    void TryReApplyBodyParts(Category category);

    void TryRefreshSkeleton();
    void UpdateBabyHeight();
    std::shared_ptr<engine::Skin> GetCustomSkin();
    void UpdateAnimationSkinsList(AnimationSkinsData& set, const SkinNames& skinNames, const Categories& excluded);

    engine::Ref<engine::Skeleton> skeletonAnimation;
    engine::Ref<engine::Material> sourceMaterial; // of pictures without a palette
    AvatarAgeCategory avatarAgeCategory = AvatarAgeCategory::Adult;
    engine::Ref<SavableAvatar> savableAvatar;
    engine::Ref<AttachmentHandlerTempData> tempData;

    WornItems skinsData;
    AnimationSkinsData itemSkinsData;
    AnimationSkinsData emotionSkinsData;
    AnimationSkinsData customSkinsData;
    std::list<engine::Skin> ownSkins;
    FlippableAttachmentDataController flippable;
    int assetLoadingCount = 0;

    bool sleevesRemoved = false;
    // What the rules remember. The last top, bottom and dress survive ResetAvatar.
    std::shared_ptr<ItemBaseSO> lastTopItem;
    std::shared_ptr<ItemBaseSO> lastBottomItem;
    std::shared_ptr<ItemBaseSO> lastDressItem;
    std::shared_ptr<ItemBaseSO> customEyeShadow; // the selector in effect
};

} // namespace VidorudIvode
