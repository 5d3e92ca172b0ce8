#pragma once

#include "game/core/GenericCondition.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/items/spawning/ItemReplacement.h"

#include <vector>

namespace VidorudIvode {

/// A tap turns the item into another. The old item's record stays on disk.
class ClickActionReplace : public ClickActionBase {
public:
    ItemDraggable* GetReplacePrefab() const;
    /// For an item that has just been cut up: the replacement falls from where that was.
    void ReplaceUsedUpItem() const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    ItemReplacement replacement;
    engine::Ref<ItemBase> selfItem;
};

/// The same, unless one of its conditions holds.
class ClickActionReplaceWithCondition final : public ClickActionReplace {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void ExecuteClickAction() override;

private:
    std::vector<GenericCondition> blockConditions;
};

/// Turns the item into another when code starts it: an eaten apple, an inflated balloon.
class ActionReplace final : public FlagAction {
public:
    void StartAction(ItemBase&) override { ReplaceItem(); }
    void ReplaceItem();

    void Fields(engine::FieldVisitor& f) override;

private:
    ItemReplacement replacement;
    bool hasAdditionalOffset = false;
    engine::Vec3 replaceOffset;
};

} // namespace VidorudIvode
