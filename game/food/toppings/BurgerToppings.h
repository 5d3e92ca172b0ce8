#pragma once

#include "game/core/records/SavableComponent.h"
#include "game/food/toppings/ToppingHolder.h"
#include "game/food/toppings/ToppingProviders.h"

#include <string>
#include <vector>

namespace VidorudIvode {

struct ToppingSaveInfo {
    std::string id;
    ActionCook::CookState cookState = ActionCook::CookState::Raw;

    void Fields(engine::FieldVisitor& f);
};
struct BurgerData {
    std::vector<ToppingSaveInfo> SavedToppings; // bottom first, with those that the game no longer knows

    void Fields(engine::FieldVisitor& f);
};

/// A bun that grows by one flat layer for each ingredient. Layers never come off.
class ActionBurgerToppingReceive final : public ToppingHolder, public SavableComponent<BurgerData> {
public:
    void AddTopping(const ToppingSO& topping, ActionCook::CookState cookState);
    bool HasToppings() const { return !toppingData.SavedToppings.empty(); }

    BurgerData State() const override;
    void Restore(const BurgerData& record) override;

    bool HasSortingGroup() const override { return false; }
    int GetSortingOrder() const override { return 0; }
    bool HasCustomScale() const override { return false; }
    engine::Vec2 GetCustomScale() const override { return {1, 1}; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    static constexpr float HEIGHT_INCREMENT = 0.2f;

    void SpawnToppingVisual(const ToppingSO& topping, ActionCook::CookState cookState);

    engine::Ref<engine::Object> basePosition; // its local position is that of the first layer
    std::vector<engine::Ref<engine::Object>> moveUpTransforms;
    bool useAutoSerialize = true;
    engine::Ref<BoundsCollider> boundsCol;
    engine::Ref<OverlapCollider> overlapCol;
    std::vector<engine::Ref<ToppingSO>> initialToppings; // saved, and shown from the next load, if it has no layers

    int spawnedToppingsCount = 0;
    BurgerData toppingData;
};

/// An ingredient that becomes a layer, in its cook state.
class ActionBurgerToppingProvide final : public ActionBase {
public:
    /// Of two bare buns the carried one becomes the layer; a built burger never does.
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<ToppingSO> toppingSO;
    bool hasAlreadyProvided = false;
};

/// A sauce bottle: adds a layer and stays.
class ActionBurgerToppingProvideAfterTime final : public ActionToppingProvideAfterTimeBase {
protected:
    bool HasNeededAction(const ItemBase& item) const override;
    void PerformToppingProvide(ItemBase& item, const ToppingSO& topping) override;
};

} // namespace VidorudIvode
