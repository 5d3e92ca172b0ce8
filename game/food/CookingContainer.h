#pragma once

#include "game/placement/effects/ContainerActionBase.h"

namespace VidorudIvode {

/// A hob or an oven. Pets, and items that must not be cooked, jump out while it is on.
class CookingContainer final : public ContainerActionBase {
public:
    void Started() override;

protected:
    ActionBase* GetActionForItem(ItemBase& item) const override;
    void HandleNewItemPlacementToChain(const Items& items) override;

private:
    Items Contents() const;
    void OnSwitchedOn() { ThrowOutPets(Contents()); }
    void ThrowOutPets(Items candidates);
};

} // namespace VidorudIvode
