#pragma once

#include "game/items/ItemBase.h"
#include "game/people/animation/data/AnimationConditionBase.h"

namespace VidorudIvode {

/// The item holds a non-chemical liquid, or cannot be filled at all.
class AnimationConditionCanDrink final : public AnimationConditionBase {
public:
    bool IsAvailable(ItemBase* currentItem, AnimationController& controller) const override;
};

/// The item can be filled, and is empty.
class AnimationConditionDrinkEmpty final : public AnimationConditionBase {
public:
    bool IsAvailable(ItemBase* currentItem, AnimationController& controller) const override;
};

/// The item is dough, and not baked yet.
class AnimationConditionDough final : public AnimationConditionBase {
public:
    bool IsAvailable(ItemBase* currentItem, AnimationController& controller) const override;
};

/// Two held items offer the pouring animation, and the second one can be poured into.
class AnimationConditionPouringFlask final : public AnimationConditionBase {
public:
    bool IsAvailable(ItemBase* currentItem, AnimationController& controller) const override;
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<AnimationData> animationData;
};

/// Two different held items that both offer paper cut-outs: scissors and a sheet.
class AnimationConditionCuttingPaper final : public AnimationConditionBase {
public:
    bool IsAvailable(ItemBase* currentItem, AnimationController& controller) const override;
};

/// Two different held items that both offer drawing: a pen and a sheet.
class AnimationConditionDrawingPaper final : public AnimationConditionBase {
public:
    bool IsAvailable(ItemBase* currentItem, AnimationController& controller) const override;
};

/// At least two held items, one of them a toothbrush.
class AnimationConditionHasToothbrush final : public AnimationConditionBase {
public:
    bool IsAvailable(ItemBase* currentItem, AnimationController& controller) const override;
};

/// The item contains something, or yields something when tapped.
class AnimationConditionHasItemsInside final : public AnimationConditionBase {
public:
    bool IsAvailable(ItemBase* currentItem, AnimationController& controller) const override;
    void Fields(engine::FieldVisitor& f) override;

private:
    bool invertCondition = false;
};

/// Requires (whitelist) or forbids another held item of one of the listed types.
class AnimationConditionHoldingItem final : public AnimationConditionBase {
public:
    bool IsAvailable(ItemBase* currentItem, AnimationController& controller) const override;
    void Fields(engine::FieldVisitor& f) override;

private:
    bool isWhitelist = false;
    std::vector<ItemType> itemTypes;
};

/// The avatar that holds the item plays nothing on a track.
class AnimationConditionTrackIsEmpty final : public AnimationConditionBase {
public:
    bool IsAvailable(ItemBase* currentItem, AnimationController& controller) const override;
    bool IsTrackEmpty(const SavableAvatar* avatar) const;
    void Fields(engine::FieldVisitor& f) override;

private:
    TrackName trackName = TrackName::None;
};

} // namespace VidorudIvode
