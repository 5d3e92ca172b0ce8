#pragma once

#include "engine/assets/Asset.h"
#include "game/avatars/AvatarEnums.h"

#include <string>
#include <vector>

namespace engine {
class Sprite;
}

namespace VidorudIvode {

/// What an avatar animation is marked with; the mark is its type.
class AnimationSettingBase : public engine::Asset {};

/// One animation that people can play.
class AnimationData final : public engine::Asset {
public:
    const std::string& MainAnimationName() const { return mainAnimationName; } // of its clips
    AnimationData* ToddlerAnimationVariant() const { return toddlerAnimationVariant.Get(); }
    bool IsAgeCategoryCompatible(AvatarAgeCategory age) const { return Share(avatarAgeCategory, age); }
    const std::vector<AvatarState>& IncompatibleStates() const { return incompatibleStates; }
    bool CanBeShownInSelection() const;

    /// The first setting of that type.
    template <class T>
    T* GetSettingOfType() const
    {
        for (const engine::Ref<AnimationSettingBase>& setting : customSettings)
            if (auto* wanted = dynamic_cast<T*>(setting.Get()))
                return wanted;
        return nullptr;
    }

    void Fields(engine::FieldVisitor& f) override;

private:
    std::string mainAnimationName;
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
