#pragma once

#include "game/placement/effects/PulseContainerBase.h"

namespace VidorudIvode {

class ToppingSO;

/// A dispenser that tops the item under it: with a stacked item if the topping has one, else with a sprite.
class ToppingProvideContainer final : public PulseContainerBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    ActionBase* GetActionForItem(ItemBase& item) const override;
    void StartActionForItem(ActionBase& action, ItemBase& item) override;
    void StopActionForItem(ActionBase& action, ItemBase& item) override;

private:
    engine::Ref<ToppingSO> toppingSo;
};

} // namespace VidorudIvode
