#pragma once

#include "game/items/actions/ActionBase.h"

#include <vector>

namespace VidorudIvode {

/// Replaces a pile of enough like items by one stack item. The converter of the item that lies there
/// fires, not that of the dropped one.
class ItemStackConverter final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override { TryConvertingToItemStack(item); }
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    void TryConvertingToItemStack(ItemBase& item);
    /// The outermost owner of the same kind, which is the lowest item of the pile.
    static ItemBase& FindTopmostConnectedItem(ItemBase& item);
    void ConvertToItemStack(const std::vector<ItemBase*>& items) const;

    int countNeededForStack = 0;
    engine::Ref<ItemDraggable> stackPrefab;
    bool isBeingConverted = false;
};

} // namespace VidorudIvode
