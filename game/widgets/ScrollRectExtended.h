#pragma once

#include "engine/ui/ScrollView.h"

namespace VidorudIvode {

/// A scroll view that reports each stage of a drag, and whose dragging can be blocked.
class ScrollRectExtended final : public engine::ScrollView {
public:
    using PointerCallback = engine::Delegate<const engine::PointerEvent&>;

    // The action becomes the event's only listener; those wired in content go too.
    void SubscribeToOnBeginDrag(engine::Delegate<> action);
    void SubscribeToOnEndDrag(engine::Delegate<> action);

    PointerCallback OnPotentialDragAction;
    PointerCallback OnDragStartAction;
    PointerCallback OnDragEndAction;
    PointerCallback OnDragAction;
    bool BlockDragging = false; // the content stays put; drags still begin and end

    void Fields(engine::FieldVisitor& f) override;
    void DragPossible(const engine::PointerEvent& event) override;
    void DragBegin(const engine::PointerEvent& event) override;
    void DragEnd(const engine::PointerEvent& event) override;
    void Drag(const engine::PointerEvent& event) override;

private:
    engine::Event<> onBeginDrag;
    engine::Event<> onEndDrag;
};

} // namespace VidorudIvode
