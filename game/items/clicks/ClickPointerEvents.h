#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

#include <vector>

namespace VidorudIvode {

/// Forwards the pointer events of its object's collider as events.
/// A drag without subscribers scrolls the room.
class ClickPointerEvents : public engine::Component, public engine::PointerTarget, public engine::DragTarget {
public:
    using PointerEvent = engine::PointerEvent;

    engine::Event<const PointerEvent&> OnPointerDownActions;
    engine::Event<const PointerEvent&> OnPointerUpActions;
    engine::Event<const PointerEvent&> OnScrollUpActions; // instead of the above, if the finger scrolled
    engine::Event<const PointerEvent&> OnPointerClickActions;
    engine::Event<const PointerEvent&> OnDragActions;
    engine::Event<const PointerEvent&> OnPointerExitAction;

    bool BlockPointerEvents = false; // blocks all events except pointer up
    /// If true, the owning item does not subscribe to it for taps and drags.
    bool IgnoreAutoDragging() const { return ignoreAutoDragging; }

    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void PointerClick(const PointerEvent& event) override;
    void PointerExit(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOff() override;

protected:
    // Where a drag without subscribers goes.
    virtual void Scroll(const PointerEvent& event); // on each move
    virtual void EndScroll(const PointerEvent& event);
    /// Returns true if that finger was scrolling.
    virtual bool CancelScroll(int finger);

private:
    bool ignoreAutoDragging = false;
    std::vector<int> scrollPointerIds; // fingers that began here and now scroll
};

} // namespace VidorudIvode
