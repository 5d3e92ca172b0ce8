#pragma once

#include "game/items/actions/ActionBase.h"
#include "game/items/actions/ItemRotation.h"

namespace VidorudIvode {

/// Lets an item hang on hooks.
class ActionGetHooked : public ActionBase, public IHookPosHandler {
public:
    const engine::Object* HookPos() const { return hookPos.Get(); } // the point that meets the hook

    bool CanInteractWith(ItemBase&) const override { return false; }
    /// Applies the custom hooked rotation, if there is one.
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase&) override {}

    bool IgnorePlacedItems = false; // may hang while it holds items

    void Fields(engine::FieldVisitor& f) override;

private:
    bool hasCustomHookedRotation = false;
    ItemRotation customHookedItemRotation = ItemRotation::Horizontal;
    engine::Ref<engine::Object> hookPos;
};

} // namespace VidorudIvode
