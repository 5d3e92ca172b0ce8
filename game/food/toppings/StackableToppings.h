#pragma once

#include "game/food/toppings/ToppingHolder.h"
#include "game/placement/Forward.h"

#include <functional>

namespace VidorudIvode {

class ActionToppingProvideAfterTimeBase;
class PlacementStackable;

/// Gets a topping as an item of its own, stacked on top: whipped cream on a cup.
class ActionToppingReceiveAsStackable : public ActionBase {
public:
    bool CanInteractWith(ItemBase& provider) const override;
    /// One add is pending at a time: a second provider restarts the wait.
    void StartAction(ItemBase& provider) override;
    void StopAction(ItemBase&) override;

    void Fields(engine::FieldVisitor& f) override;

protected:
    /// The provider action that this kind of receiver works with, or null.
    virtual const ActionToppingProvideAfterTimeBase* GetRequiredAction(const ItemBase&) const { return nullptr; }

    /// After the wait the topping's item flies from `source` onto this item.
    void AddFrom(ItemBase& source, const ToppingSO& topping);
    /// After the wait the topping's item lands on the top of the pile.
    void AddOnPile(const ToppingSO& topping);

private:
    void AddLater(const ToppingSO& topping, std::function<void(const ItemDraggable& prefab)> add);

    engine::Ref<PlacementStackable> placementStackable;
    engine::Ref<ItemsContainer> itemsContainer;
    float addAfterTime = 0.5f;

    int addTweenId = -1;
};

class ActionGlazeReceiveAsStackable final : public ActionToppingReceiveAsStackable {
protected:
    const ActionToppingProvideAfterTimeBase* GetRequiredAction(const ItemBase& provider) const override;
};

class ActionShavingCreamReceiveAsStackable final : public ActionToppingReceiveAsStackable {
protected:
    const ActionToppingProvideAfterTimeBase* GetRequiredAction(const ItemBase& provider) const override;
};

/// Never starts by itself: a ToppingProvideContainer feeds it.
class ActionToppingReceiveAsStackableGeneric final : public ActionToppingReceiveAsStackable {
public:
    bool IsToppingAllowed(const ToppingSO& topping, const ItemResourceSO* resource = nullptr) const
    {
        return filter.Allows(topping, resource);
    }
    void AddToppingToStackTopAfterTime(const ToppingSO& topping) { AddOnPile(topping); }
    void AddToppingAsStackable(ItemBase& item, const ToppingSO& topping) { AddFrom(item, topping); }

    void Fields(engine::FieldVisitor& f) override;

private:
    ToppingFilter filter;
};

} // namespace VidorudIvode
