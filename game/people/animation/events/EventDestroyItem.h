#pragma once

#include "game/people/animation/events/EventActionBase.h"

namespace VidorudIvode {

/// The last bite or sip: destroys the item, or only what it holds if it can be filled again.
class EventDestroyItem final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
    /// Does nothing for null, and for an item that can be neither carried nor filled.
    void DestroyItem(ItemBase* item) const;

private:
    void DestroyWhole(ItemBase& item) const;
    float Height() const;
};

/// Forms the held dough, or replaces the item by what the animation makes of it.
class EventDough final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

} // namespace VidorudIvode
