#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Dictionary.h"
#include "game/core/names/AnimationName.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/names/TrackName.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"
#include "game/people/animation/data/AnimationSettings.h"
#include "game/people/animation/data/AnimationSideData.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/sound/AudioClipState.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class Sprite;
class UiRect;
} // namespace engine

namespace VidorudIvode {

/// One animation that avatars can play: its clips, when it is offered, and its side effects. Shared by
/// all avatars. The content builder makes these of the rows of a `.animations.json` table.
class AnimationData final : public engine::Asset {
public:
    using List = std::vector<engine::Ref<AnimationData>>;

    const std::string& MainAnimationName() const { return mainAnimationName; } // base name of its clips
    TrackName Track() const { return trackName; }
    AnimationName GetAnimationName() const { return animationName; } // None: only AnimationID identifies it
    int AnimationID() const { return animationID; }
    AnimatedBodyPart BodyPart() const { return animatedBodyPart; }
    bool CanLoop() const { return canLoop; }
    bool IsLoopable() const { return canLoop && trackName != TrackName::Emote; }
    /// Its one clip repeats and never completes, as an emote's does.
    bool IsEmoteLike() const { return trackName == TrackName::Emote || Name().starts_with("AE"); }
    const List& RandomAnimations() const { return randomAnimations; }

    // When it may play.
    bool IsAgeCategoryCompatible(AvatarAgeCategory age) const { return Share(avatarAgeCategory, age); }
    AnimationData* ToddlerAnimationVariant() const { return toddlerAnimationVariant.Get(); }
    bool IsIncompatibleWith(AvatarState state) const;
    const List& IncompatibleAnimations() const { return incompatibleAnimations; }
    bool HasAnimationConditions() const { return !animationConditions.empty(); }
    bool IsAnimationAvailable(ItemBase* currentItem, AnimationController& controller) const;
    bool IsAnimationAvailableWithCurrentStylingItems(AnimationController& controller) const;
    /// Of the first condition that has one, whether or not that condition failed.
    AnimationData* GetFallbackAnimation() const;

    // Settings, by type.
    template <class T>
    T* TryGetSettingOfType() const;
    template <class T>
    bool HasSettingOfType() const
    {
        return TryGetSettingOfType<T>() != nullptr;
    }
    bool SkipStartEndAnimation() const { return HasSettingOfType<AnimationSettingSkipStartEnd>(); }
    bool PersistOnDrag() const { return HasSettingOfType<AnimationSettingPersistOnDrag>(); }
    bool HoldWithBothHands() const { return HasSettingOfType<AnimationSettingHoldWithBothHands>(); }
    bool IsSittingAnimation() const { return HasSettingOfType<AnimationSettinIsSittingAnimation>(); }
    /// Whether stopping or replacing it plays an "_end" clip, if the skeleton has one.
    bool WantsEnding() const { return IsLoopable() && !SkipStartEndAnimation() && !IsSittingAnimation(); }

    // Side effects. A repeated run executes only the actions that allow it, and no linked animations.
    void ActivateActionsOnStart(ItemBase* item, SavableAvatar& avatar, bool isRepeated);
    void ActivateActionOnPause(SavableAvatar& avatar);
    void ActivateActionsOnEnd(ItemBase* item, SavableAvatar& avatar);
    void ActivateActionsOnInterrupt(ItemBase* item, SavableAvatar& avatar);
    void TryPlayLinkedAnimations(SavableAvatar& avatar) const;
    void TryStopEmoteBodyAnimations(SavableAvatar& avatar) const { StopLinkedAnimations(avatar, false); }

    /// The item that an avatar uses for this animation.
    void SetItemBase(ItemBase* item, SavableAvatar& avatar);
    ItemBase* GetItemBase(const SavableAvatar& avatar) const;
    /// The worn item that offers it.
    ItemBaseSO* StylingItemSO() const { return stylinItemSO.Get(); }
    void SetStylingItem(ItemBaseSO* item);

    // Look, and what its clip events need.
    const std::vector<std::string>& SkinNames() const { return skinNames; }
    const std::vector<Category>& ExcludedSkins() const { return disabledSkinCategories; }
    const std::vector<std::string>& AnimationEvents() const { return animationEvents; }
    const std::vector<SkeletonPartDataList>& SkeletonPartOrderData() const { return skeletonPartData; }
    int GetSkeletonPartIndex(SkeletonPartName part) const;
    const std::vector<LinkedItemsData>& LinkedItems() const { return linkedItems; }
    const std::vector<SoundSystem::AudioClipNameDataList>& AudioClipData() const { return audioClipData; }
    ThrowData* GetThrowData() const { return throwData.Get(); }

    // The pose panel.
    bool VisibleInAnimationSelection() const { return visibleInAnimationSelection; }
    bool CanBeShownInSelection() const;
    engine::Sprite* Icon() const { return icon.Get(); }
    bool IsSVGIcon() const { return isSVGIcon; }
    std::string_view IconName() const; // empty without an icon
    /// An icon that was drawn at run time. The pose panel tells icons apart by their names.
    void SetCustomIcon(std::shared_ptr<engine::Sprite> sprite, std::string name);
    void SetRectTransformCustomBounds(engine::UiRect& rect) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    using Actions = std::vector<engine::Ref<AnimationActionBase>>;

    void ExecuteActions(const Actions& actions, ItemBase* item, SavableAvatar& avatar, bool isRepeated);
    void ExecuteClosingActions(const Actions& actions, ItemBase* item, SavableAvatar& avatar);
    void StopLinkedAnimations(SavableAvatar& avatar, bool playEnding) const;

    AnimatedBodyPart animatedBodyPart = AnimatedBodyPart::NotSet;
    TrackName trackName = TrackName::None;
    AnimationName animationName = AnimationName::None;
    int animationID = 0;
    std::vector<engine::Ref<AnimationConditionBase>> animationConditions;
    std::vector<AvatarState> incompatibleStates;
    bool visibleInAnimationSelection = true;
    engine::Ref<engine::Sprite> icon;
    Actions actionsOnStart;
    Actions actionsOnEnd;
    Actions actionsOnPause;
    Actions actionsOnInterrupt;
    std::vector<engine::Ref<AnimationSettingBase>> customSettings;
    List linkedAnimations;
    AvatarAgeCategory avatarAgeCategory = AvatarAgeCategory::Adult;
    List randomAnimations;
    engine::Ref<AnimationData> toddlerAnimationVariant;
    CustomIconBounds customIconBounds;
    std::vector<Category> disabledSkinCategories;
    std::vector<SkeletonPartDataList> skeletonPartData;
    engine::Dictionary<SkeletonPartName, int> skeletonPartDictionary;
    std::vector<LinkedItemsData> linkedItems;
    engine::Ref<ThrowData> throwData;
    std::vector<SoundSystem::AudioClipNameDataList> audioClipData;
    List incompatibleAnimations;
    bool isSVGIcon = false;
    std::string mainAnimationName;
    bool canLoop = false;
    std::vector<std::string> skinNames;
    std::vector<std::string> animationEvents;

    struct UsedItem {
        engine::Ref<SavableAvatar> avatar; // not its id, which a new avatar lacks until it is saved
        engine::Ref<ItemBase> item;
    };
    std::vector<UsedItem> usedItems;
    engine::Ref<ItemBaseSO> stylinItemSO;
    std::shared_ptr<engine::Sprite> customIcon;
    std::string customIconName;
};

/// Animations that an item offers together.
class AnimationSet final : public engine::Asset {
public:
    AnimationData::List Animations;

    void Fields(engine::FieldVisitor& f) override;
};

/// The first setting of that type, or null.
template <class T>
T* AnimationData::TryGetSettingOfType() const
{
    for (const engine::Ref<AnimationSettingBase>& setting : customSettings)
        if (auto* wanted = dynamic_cast<T*>(setting.Get()))
            return wanted;
    return nullptr;
}

} // namespace VidorudIvode
