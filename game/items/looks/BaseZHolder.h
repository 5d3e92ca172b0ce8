#pragma once

#include "game/core/MonoSingleton.h"
#include "game/items/Forward.h"

#include <unordered_map>
#include <vector>

namespace VidorudIvode {

/// Groups the items that rest at the same height, in arrival order. They share a base z, and each gets a small offset
/// from it.
class BaseZHolder final : public MonoSingleton<BaseZHolder> {
public:
    using Items = std::vector<engine::Ref<OrderController>>;

    void AddItem(float baseZ, OrderController& item);
    void RemoveItem(float baseZ, OrderController& item);
    /// Leaves out items that were destroyed or put into a container.
    const Items& GetItemsWithSameBase(float baseZ);
    /// Puts a restored item back into its place among those at its height, by the z that it was saved with.
    void Restore(OrderController& item, float savedZ);
    bool HasItemWithBase(float baseZ, const OrderController& item) const;

    void Started() override;

private:
    void OnItemDestroy(ItemBase& item);

    std::unordered_map<float, Items> currentItems;
};

} // namespace VidorudIvode
