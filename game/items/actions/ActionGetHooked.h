#pragma once

#include "game/items/actions/ActionBase.h"
#include "game/items/actions/ItemRotation.h"

namespace VidorudIvode {

/// Hangs on hooks, by one of its points.
class ActionGetHooked : public ActionBase, public IHookPosHandler {
public:
    const engine::Object* HookPos() const { return hookPos.Get(); } // meets the hook

    bool CanInteractWith(ItemBase&) const override { return false; }
    /// Turns the item as it hangs, if that differs from how it lies.
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase&) override {}

    bool IgnorePlacedItems = false; // hangs with what it holds

    void Fields(engine::FieldVisitor& f) override;

private:
    bool hasCustomHookedRotation = false;
    ItemRotation customHookedItemRotation = ItemRotation::Horizontal;
    engine::Ref<engine::Object> hookPos;
};

} // namespace VidorudIvode
