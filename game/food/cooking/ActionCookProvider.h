#pragma once

#include "game/items/actions/PendingCalls.h"

#include <vector>

namespace VidorudIvode {

/// A heat source that cooks what it touches: a kitchen torch.
class ActionCookProvider final : public ActionBase, public IContactWork {
public:
    bool IsWorkingOn(const ItemBase& item) const override;
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase& item) override;

private:
    std::vector<engine::Ref<ItemBase>> currentlyCookingItems;
};

} // namespace VidorudIvode
