#pragma once

#include "game/items/actions/ActionBase.h"

#include <functional>
#include <vector>

namespace VidorudIvode {

/// At most one delayed call for each partner item. Must be a member of the component that owns the calls.
class PendingCalls {
public:
    /// Does nothing while the partner has a call pending. The call is skipped if the partner or the
    /// owner has been destroyed by then; either way the partner is no longer pending.
    void Start(engine::Component& owner, ItemBase& partner, float seconds, std::function<void(ItemBase&)> call);
    /// False when the partner had none.
    bool Cancel(const ItemBase& partner);

    bool Contains(const ItemBase& partner) const;
    bool IsEmpty() const;

private:
    struct Call {
        engine::Ref<ItemBase> partner;
        int tweenId;
    };
    std::vector<Call> calls;
};

/// An action that needs its contact to last. Meanwhile the item at the screen's edge does not scroll the room.
class IContactWork {
public:
    virtual bool IsWorkingOn(const ItemBase& partner) const = 0;

protected:
    virtual ~IContactWork() = default;
};

/// An action that takes effect once a contact has lasted long enough, for each partner on its own.
/// Usually needs the activate time WhileDragging.
class DelayedAction : public ActionBase, public IContactWork {
public:
    bool IsWorkingOn(const ItemBase& partner) const override { return pendingCalls.Contains(partner); }
    void StartAction(ItemBase& partner) override;
    void StopAction(ItemBase& partner) override { pendingCalls.Cancel(partner); }

protected:
    static constexpr float USUAL_DELAY = 0.45f;

    virtual float Delay() const { return USUAL_DELAY; }
    /// Both items still exist; anything else may have changed since the start.
    virtual void Perform(ItemBase& partner) = 0;

private:
    PendingCalls pendingCalls;
};

} // namespace VidorudIvode
