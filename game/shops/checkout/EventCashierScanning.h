#pragma once

#include "game/people/animation/Forward.h"
#include "game/people/animation/events/EventActionBase.h"

namespace VidorudIvode {

/// Passes the events of the cashier's clip to the scene's counter.
class EventCashierScanning final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;

    void TakeItemRightEvent(AnimationData&);
    void TakeItemLeftEvent(AnimationData&);
    void ScanItemEvent(AnimationData&);
    /// False in a scene without a counter.
    bool DropLeftEvent();
};

} // namespace VidorudIvode
