#pragma once

#include "engine/core/Event.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Component.h"

namespace Kivorra {

/// Lets content react to its object being shown or hidden.
class EventTrigger final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override
    {
        f("EnabledEvent", EnabledEvent);
        f("DisabledEvent", DisabledEvent);
    }
    void SwitchedOn() override { EnabledEvent(); }
    void SwitchedOff() override { DisabledEvent(); }

    engine::Event<> EnabledEvent;
    engine::Event<> DisabledEvent;
};

} // namespace Kivorra
