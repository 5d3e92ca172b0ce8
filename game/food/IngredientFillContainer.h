#pragma once

#include "engine/core/Event.h"
#include "game/items/actions/PendingCalls.h"
#include "game/placement/effects/PulseContainerBase.h"

namespace VidorudIvode {

class ItemIngredientSO;

/// A tap or a spout: fills an item that stays under it for half a second while it runs.
class IngredientFillContainer final : public PulseContainerBase {
public:
    ItemIngredientSO* GetLiquidIngredient() const;

    engine::Ref<ItemIngredientSO> OverrideFillIngredient;
    engine::Event<ItemIngredientSO*> OnLiquidFilled; // also when the item has refused it

    void Fields(engine::FieldVisitor& f) override;

protected:
    ActionBase* GetActionForItem(ItemBase& item) const override;
    void StartActionForItem(ActionBase& action, ItemBase& item) override;
    void StopActionForItem(ActionBase& action, ItemBase& item) override;

private:
    void Fill(ItemBase& item);

    engine::Ref<ItemIngredientSO> defaultFillIngredient;
    bool isHot = false;
    PendingCalls pendingFills;
};

} // namespace VidorudIvode
