#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

#include <vector>

namespace VidorudIvode {

/// Tells others of the fingers on the collider beside it. A drag that nobody there listens to
/// scrolls the room.
class ClickPointerEvents : public engine::Component, public engine::PointerTarget, public engine::DragTarget {
public:
    using PointerEvent = engine::PointerEvent;

    engine::Event<const PointerEvent&> OnPointerDownActions;
    engine::Event<const PointerEvent&> OnPointerUpActions;
    engine::Event<const PointerEvent&> OnScrollUpActions; // in place of that, of a finger that has scrolled
    engine::Event<const PointerEvent&> OnPointerClickActions;
    engine::Event<const PointerEvent&> OnDragActions;
    engine::Event<const PointerEvent&> OnPointerExitAction;

    bool BlockPointerEvents = false; // nothing is told any more but the end of a touch
    /// The item that it belongs to does not follow it: it serves others.
    bool IgnoreAutoDragging() const { return ignoreAutoDragging; }

    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void PointerClick(const PointerEvent& event) override;
    void PointerExit(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOff() override;

private:
    bool ignoreAutoDragging = false;
    std::vector<int> scrollPointerIds; // fingers that came down here and scroll
};

} // namespace VidorudIvode
