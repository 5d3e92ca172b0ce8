#pragma once

#include "game/people/animation/data/AnimationConditionBase.h"

namespace VidorudIvode {

/// None of the listed animations is active.
class AnimationConditionIncompatibleWithAnimations final : public AnimationConditionBase {
public:
    bool IsAvailable(ItemBase* currentItem, AnimationController& controller) const override;
    void Fields(engine::FieldVisitor& f) override;

private:
    AnimationData::List incompatibleWithAnimations;
};

/// A condition on the avatar alone: the same test at the start and when the outfit changes.
class AnimationConditionOnAvatar : public AnimationConditionBase {
public:
    bool IsAvailable(ItemBase*, AnimationController& controller) const final
    {
        return IsAvailableWithStylingItems(controller);
    }
};

/// The avatar wears nothing of a category.
class AnimationConditionIncompatibleWithSpecificStylingItem final : public AnimationConditionOnAvatar {
public:
    bool IsAvailableWithStylingItems(AnimationController& controller) const override;
    void Fields(engine::FieldVisitor& f) override;

private:
    Category incompatibleCategory = Category::Ignore;
};

/// The avatar wears one of the listed items.
class AnimationConditionSpecificStylingItem final : public AnimationConditionOnAvatar {
public:
    bool IsAvailableWithStylingItems(AnimationController& controller) const override;
    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<ItemBaseSO>> specificStylingItems;
};

/// The avatar is ready on a skate ramp, standing on it directly or on rideable gear.
class AnimationConditionRamp final : public AnimationConditionOnAvatar {
public:
    bool IsAvailableWithStylingItems(AnimationController& controller) const override;
    static bool IsAvatarReadyOnRamp(const ItemsContainer* container, const SavableAvatar& avatar);
};

} // namespace VidorudIvode
