#pragma once

#include "game/animation/AnimationData.h"
#include "game/items/ItemBase.h"

namespace VidorudIvode {

/// Finds among the animations that an item offers those that are marked in some way.
class ItemBaseAnimationsExtensions {
public:
    /// The first, or none. Its setting is what AnimationData::GetSettingOfType answers.
    template <class Setting>
    static AnimationData* GetAnimationWithSetting(ItemBase& item)
    {
        return Find(item, [](const AnimationData& animation) { return animation.GetSettingOfType<Setting>(); });
    }
    template <class Setting>
    static AnimationData* GetAnimationWithSetting(ItemBase& item, AvatarAgeCategory age)
    {
        return Find(item, [age](const AnimationData& animation) {
            return animation.GetSettingOfType<Setting>() && animation.IsAgeCategoryCompatible(age);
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
