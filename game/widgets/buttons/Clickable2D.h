#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Raises OnClick when a press on its collider is released, wherever the finger is by then.
class Clickable2D : public engine::Component, public engine::PointerTarget {
public:
    void Fields(engine::FieldVisitor& f) override { f("OnClick", OnClick); }
    void PointerUp(const engine::PointerEvent& event) override
    {
        if (!event.cancelled)
            OnClick();
    }

    engine::Event<> OnClick;
};

} // namespace VidorudIvode
