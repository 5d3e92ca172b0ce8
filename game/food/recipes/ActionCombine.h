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
    void StartAction(ItemBase& partner) override;
    void StopAction(ItemBase&) override {}

    /// Combines two items at rest. False if no recipe fits, or if the partner would remain.
    bool MixWith(ItemBase& partner);
    /// It is a source, such as a bottle, that is not used up.
    bool StaysAfterCombining() const { return ingredient || !destroySelfOnCombine; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    /// Does nothing if either item is gone or no recipe fits any more.
    void CombineWith(ItemBase& partner);

private:
    RecipeSO* FindRecipeWith(const ActionCombine& partner) const;
    void UseUp();

    engine::Ref<ItemIngredients> ingredient; // if set, a portion is used up in place of the item
    bool destroySelfOnCombine = true;

    // What this item was combined with or into since it was lifted. Let go there, it steps aside.
    engine::Ref<ItemBase> doneUnderneath;
    bool hasSteppedAside = false;
};

/// Combines after a time of contact, with one partner after the other. Nothing can be dropped on it to combine: an item
/// that also works when let go has an ActionCombine before it.
class ActionCombineAfterTime final : public ActionCombine, public IContactWork {
public:
    bool IsWorkingOn(const ItemBase& partner) const override { return pendingCalls.Contains(partner); }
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
