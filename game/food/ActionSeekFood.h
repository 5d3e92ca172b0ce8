#pragma once

#include "engine/core/Event.h"
#include "game/items/actions/ActionBase.h"

namespace VidorudIvode {

/// A sensor that reports when food is dragged over its item.
class ActionSeekFood final : public ActionBase {
public:
    bool HasFoodInside() const { return hasFoodInside; }

    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase& item) override;

    // Raised before HasFoodInside changes.
    engine::Event<ItemBase&> OnFoodEnter;
    engine::Event<ItemBase&> OnFoodExit;

    void Fields(engine::FieldVisitor& f) override;

private:
    bool hasFoodInside = false;
};

} // namespace VidorudIvode
