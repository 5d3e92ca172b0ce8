#pragma once

#include "game/core/MonoSingleton.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"
#include "game/placement/Forward.h"
#include "game/shops/checkout/CashierBase.h"

#include <utility>
#include <vector>

namespace engine {
class Component;
class SortingGroup;
} // namespace engine

namespace VidorudIvode {

class CashRegisterItemScanning;
class ConveyerPlacementController;

/// The market's checkout: the cashier scans what the incoming belt brings, and throws it onto the outgoing one.
class ConveyerManager final : public MonoSingleton<ConveyerManager>, public CashierBase {
public:
    ConveyerManager() : CashierBase(static_cast<engine::Component&>(*this)) {}

    /// The cashier's hands take nothing meanwhile.
    bool IsConveyerActive() const { return clip || !queue.empty(); }
    /// Before another animation makes the cashier drop everything.
    void OnItemsRemovedFromHands() { AbandonSelectedItem(); }
    float ThrowPower() const { return throwPower; }

    void TakeItemRight() override;
    void TakeItemLeft() override;
    void ScanItem() override;
    void DropItemLeft() override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    ItemsContainer& Counter() const override { return *conveyerRightContainer; }
    void TakeNextItem() override;
    void OnItemPlacedInHand(ItemBase& item) override;
    void OnCashierArrived() override { ApplySorting(); }
    void OnCashierLeaving() override;

    void ApplySorting();
    void OnItemReachedEnd(ItemBase& item);
    void Process(ItemBase& item);
    void CancelThrow(ItemBase& item);

    engine::Ref<ConveyerPlacementController> conveyerPlacementControllerR; // incoming
    engine::Ref<ConveyerPlacementController> conveyerPlacementControllerL; // outgoing
    engine::Ref<ItemsContainer> conveyerRightContainer;
    engine::Ref<ItemsContainer> conveyerLeftContainer;
    engine::Ref<CashRegisterItemScanning> cashRegisterItemScanning;
    engine::Ref<AnimationData> conveyerAnimation;
    engine::Ref<OrderController> orderController;
    engine::Ref<engine::SortingGroup> conveyerSortingOrder;
    engine::Ref<engine::SortingGroup> separatorGlassSortingOrder;

    float throwPower = 0;
    std::vector<std::pair<engine::Ref<ItemBase>, int>> activeThrows; // with the ids of their tweens
};

} // namespace VidorudIvode
