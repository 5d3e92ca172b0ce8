#pragma once

#include "engine/assets/Asset.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/names/TrackName.h"
#include "game/items/Forward.h"

#include <string>
#include <vector>

namespace engine {
class Sprite;
}

namespace VidorudIvode {

class AnimationController;

/// What an avatar animation is marked with; the mark is its type.
class AnimationSettingBase : public engine::Asset {};

/// Belongs to something worn.
class AnimationSettingIsStylingItemAnimation final : public AnimationSettingBase {};

/// When a person may play an animation, with an item or without.
class AnimationConditionBase : public engine::Asset {
public:
    virtual bool IsAvailable(ItemBase* currentItem, AnimationController& avatar) const = 0;
};

/// One animation that people can play.
class AnimationData final : public engine::Asset {
public:
    const std::string& MainAnimationName() const { return mainAnimationName; } // of its clips
    TrackName Track() const { return trackName; }
    AnimationData* ToddlerAnimationVariant() const { return toddlerAnimationVariant.Get(); }
    bool IsAgeCategoryCompatible(AvatarAgeCategory age) const { return Share(avatarAgeCategory, age); }
    const std::vector<AvatarState>& IncompatibleStates() const { return incompatibleStates; }
    bool CanBeShownInSelection() const;
    bool IsAnimationAvailable(ItemBase* currentItem, AnimationController& avatar) const;

    template <class T>
    bool HasSettingOfType() const
    {
        return TryGetSettingOfType<T>() != nullptr;
    }
    /// The first setting of that type, or none.
    template <class T>
    T* TryGetSettingOfType() const
    {
        for (const engine::Ref<AnimationSettingBase>& setting : customSettings)
            if (auto* wanted = dynamic_cast<T*>(setting.Get()))
                return wanted;
        return nullptr;
    }

    void Fields(engine::FieldVisitor& f) override;

private:
    std::string mainAnimationName;
    TrackName trackName = TrackName::None;
    std::vector<engine::Ref<AnimationConditionBase>> animationConditions;
    AvatarAgeCategory avatarAgeCategory = AvatarAgeCategory::Adult;
    engine::Ref<AnimationData> toddlerAnimationVariant;
    std::vector<AvatarState> incompatibleStates;
    bool visibleInAnimationSelection = true;
    engine::Ref<engine::Sprite> icon;
    std::vector<engine::Ref<AnimationSettingBase>> customSettings;
};

/// Animations that an item offers together.
class AnimationSet final : public engine::Asset {
public:
    std::vector<engine::Ref<AnimationData>> Animations;

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace VidorudIvode
