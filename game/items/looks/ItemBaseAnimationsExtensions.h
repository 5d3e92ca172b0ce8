#pragma once

#include "game/items/ItemBase.h"
#include "game/people/animation/data/AnimationData.h"

namespace VidorudIvode {

/// Lookups in an item's interaction animations.
class ItemBaseAnimationsExtensions {
public:
    /// The animations this avatar can play with the item now. Menus pass removeHiddenAnimations.
    static std::vector<engine::Ref<AnimationData>>
    GetAvailableAnimationsFromItem(ItemBase& item, AnimationController& animationController,
                                   bool removeHiddenAnimations);

    static bool HasAnimation(ItemBase& item, AnimationName name)
    {
        return Find(item, [name](const AnimationData& animation) { return animation.GetAnimationName() == name; });
    }
    /// Compares the base names of their clips.
    static bool HasAnimationWithClipsOf(ItemBase& item, const AnimationData& other)
    {
        return Find(item, [&other](const AnimationData& animation) {
            return animation.MainAnimationName() == other.MainAnimationName();
        });
    }

    template <class Setting>
    static bool HasAnimationWithSettingOfType(ItemBase& item)
    {
        return TryGetAnimationWithSetting<Setting>(item) != nullptr;
    }
    /// The first animation that has the setting, or null. AnimationData::TryGetSettingOfType returns the setting.
    template <class Setting>
    static AnimationData* TryGetAnimationWithSetting(ItemBase& item)
    {
        return Find(item, [](const AnimationData& animation) { return animation.HasSettingOfType<Setting>(); });
    }
    template <class Setting>
    static AnimationData* TryGetAnimationWithSetting(ItemBase& item, AvatarAgeCategory age)
    {
        return Find(item, [age](const AnimationData& animation) {
            return animation.HasSettingOfType<Setting>() && animation.IsAgeCategoryCompatible(age);
        });
    }

private:
    template <class Suits>
    static AnimationData* Find(ItemBase& item, Suits suits)
    {
        for (const engine::Ref<AnimationData>& animation : item.InteractionAnimations())
            if (animation && suits(*animation))
                return animation.Get();
        return nullptr;
    }
};

} // namespace VidorudIvode
