#pragma once

#include "game/people/animation/data/AnimationActionBase.h"
#include "game/people/animation/data/AnimationData.h"

namespace VidorudIvode {

// Animation actions that make the avatar drop items.

/// Drops held pets, and items that take both arms.
class AnimationActionDropBigItems final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

/// Empties the left hand, then the right.
class AnimationActionDropItemsFromBothHands final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

/// Empties the left hand.
class AnimationActionDropItemsFromLeftHand final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

/// Empties both single hands, except for the animation's own item.
class AnimationActionDropItemsFromOtherHand final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

/// Drops what lies on the item, and on the held items that are linked to the animation.
class AnimationActionDropStackedItems final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    struct DropLinkedItemStackedItems {
        engine::Ref<AnimationData> animationData;
        engine::Ref<AnimationData> linkedItemAnimationData; // names the held item that offers it
        engine::Vec2 dropOffset;
        void Fields(engine::FieldVisitor& f);
    };

    std::vector<DropLinkedItemStackedItems> dropLinkedItemStackedItems;
};

} // namespace VidorudIvode
