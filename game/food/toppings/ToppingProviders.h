#pragma once

#include "game/items/actions/PendingCalls.h"

namespace VidorudIvode {

class ActionToppingReceiveBase;
class ToppingSO;

/// An item that becomes a topping: it gives itself once and is destroyed.
class SingleUseToppingProvider : public ActionBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

protected:
    /// The receiver on that item that this kind of provider works with, or null.
    virtual ActionToppingReceiveBase* FindReceiver(const ItemBase& item, const ToppingSO& topping) const = 0;

private:
    engine::Ref<ToppingSO> toppingSO;
    bool hasAlreadyProvided = false;
};

class ActionToppingProvide final : public SingleUseToppingProvider {
protected:
    ActionToppingReceiveBase* FindReceiver(const ItemBase& item, const ToppingSO& topping) const override;
};

class ActionToppingProvideGeneric final : public SingleUseToppingProvider {
protected:
    ActionToppingReceiveBase* FindReceiver(const ItemBase& item, const ToppingSO& topping) const override;
};

class ActionGlazeProvide final : public SingleUseToppingProvider {
protected:
    ActionToppingReceiveBase* FindReceiver(const ItemBase& item, const ToppingSO& topping) const override;
};

/// A source that never runs out: while carried it tops each receiver that it is held against.
class ActionToppingProvideAfterTimeBase : public DelayedAction {
public:
    const ToppingSO* GetToppingSO() const { return toppingSO.Get(); }
    bool CanInteractWith(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;

protected:
    void Perform(ItemBase& item) final;
    virtual bool HasNeededAction(const ItemBase& item) const = 0;
    virtual void PerformToppingProvide(ItemBase& item, const ToppingSO& topping) = 0;

private:
    engine::Ref<ToppingSO> toppingSO;
};

/// Ignores the receiver's filter, and recolours a drink even if the topping itself is refused.
class ActionToppingProvideAfterTimeGeneric final : public ActionToppingProvideAfterTimeBase {
protected:
    bool HasNeededAction(const ItemBase& item) const override;
    void PerformToppingProvide(ItemBase& item, const ToppingSO& topping) override;
};

class ActionGlazeProvideAfterTime final : public ActionToppingProvideAfterTimeBase {
protected:
    bool HasNeededAction(const ItemBase& item) const override;
    void PerformToppingProvide(ItemBase& item, const ToppingSO& topping) override;
};

class ActionShavingCreamProvideAfterTime final : public ActionToppingProvideAfterTimeBase {
protected:
    bool HasNeededAction(const ItemBase& item) const override;
    void PerformToppingProvide(ItemBase& item, const ToppingSO& topping) override;
};

} // namespace VidorudIvode
