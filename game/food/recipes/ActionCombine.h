#pragma once

#include "game/items/actions/PendingCalls.h"

#include <vector>

namespace VidorudIvode {

class ItemIngredients;
class ItemResourceSO;
class RecipeSO;

/// Food that, when carried to a partner with a fitting recipe, turns into that recipe's item.
class ActionCombine : public ActionBase {
public:
    /// Of the held ingredient if it has an `ingredient` component, else of the item itself.
    ItemResourceSO* Resource() const;

    bool CanInteractWith(ItemBase& partner) const override;
    void StartAction(ItemBase& partner) override { CombineWith(partner); }
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

protected:
    /// Does nothing if either item is gone or no recipe fits any more.
    void CombineWith(ItemBase& partner);

private:
    RecipeSO* FindRecipeWith(const ActionCombine& partner) const;
    void UseUp();

    engine::Ref<ItemIngredients> ingredient; // if set, a portion is used up in place of the item
    bool destroySelfOnCombine = true;
};

/// Combines after a time of contact, with one partner after the other. Nothing can be dropped on it to combine.
class ActionCombineAfterTime final : public ActionCombine {
public:
    void StartAction(ItemBase& partner) override;
    void StopAction(ItemBase& partner) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    void PerformActionWith(ItemBase& partner);

    float combineAfter = 1.5f;

    std::vector<engine::Ref<ItemBase>> itemsInQueue; // in order of arrival, the active partner among them
    PendingCalls pendingCalls;                       // only the active partner has one
};

} // namespace VidorudIvode
