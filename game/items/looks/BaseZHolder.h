#pragma once

#include "game/core/MonoSingleton.h"
#include "game/items/Forward.h"

#include <unordered_map>
#include <vector>

namespace VidorudIvode {

/// Which things rest at the same height, in the order in which they came: they share a depth, and
/// each gets a hair of its own.
class BaseZHolder final : public MonoSingleton<BaseZHolder> {
public:
    using Items = std::vector<engine::Ref<OrderController>>;

    void AddItem(float baseZ, OrderController& item);
    void RemoveItem(float baseZ, OrderController& item);
    /// Only what still rests there.
    const Items& GetItemsWithSameBase(float baseZ);
    bool HasItemWithBase(float baseZ, const OrderController& item) const;

    void Started() override;

private:
    void OnItemDestroy(ItemBase& item);

    std::unordered_map<float, Items> currentItems;
};

} // namespace VidorudIvode
