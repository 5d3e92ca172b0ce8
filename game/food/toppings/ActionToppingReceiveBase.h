#pragma once

#include "engine/core/Event.h"
#include "game/core/records/SavableComponent.h"
#include "game/food/toppings/ToppingHolder.h"

#include <optional>
#include <string>

namespace engine {
class SortingGroup;
}

namespace VidorudIvode {

struct ToppingData {
    std::string Id; // empty: none
    void Fields(engine::FieldVisitor& f) { f({"Id", "<Id>k__BackingField"}, Id); }
};

/// Food or a drink that shows one topping. The subclass decides which providers find it.
class ActionToppingReceiveBase : public ToppingHolder, public SavableComponent<ToppingData> {
public:
    /// False when it has a topping already and allows no swap.
    virtual bool AddTopping(const ToppingSO& topping);
    /// Draws the topping without recording it.
    virtual void SpawnToppingVisual(const ToppingSO& topping);
    /// For good: the initial topping does not come back.
    void ClearTopping();
    std::string ToppingId() const { return toppingId.value_or(""); }

    engine::Event<> OnToppingReceived;

    ToppingData State() const override;
    void Restore(const ToppingData& record) override;

    bool HasSortingGroup() const override { return sortingGroup != nullptr; }
    int GetSortingOrder() const override;
    bool HasCustomScale() const override { return hasCustomScale; }
    engine::Vec2 GetCustomScale() const override { return customScale.XY(); }

    void Fields(engine::FieldVisitor& f) override;

protected:
    virtual void RestoreToppingVisual(const ToppingSO& topping) { SpawnToppingVisual(topping); }

private:
    engine::Ref<engine::Object> toppingPosition; // its local position is used
    engine::Ref<engine::SortingGroup> sortingGroup;
    bool allowToppingSwap = false;
    bool hasCustomScale = false;
    engine::Vec3 customScale{1, 1, 1};
    engine::Ref<ToppingSO> initialToppingSO; // saved, and shown from the next load, if it never had another

    std::optional<std::string> toppingId; // empty string: cleared; no value: never had one
    bool hasTopping = false;              // false also for a saved id that the game no longer knows
};

class ActionToppingReceive final : public ActionToppingReceiveBase {};
class ActionGlazeReceive final : public ActionToppingReceiveBase {};

} // namespace VidorudIvode
