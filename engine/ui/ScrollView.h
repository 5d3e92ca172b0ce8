#pragma once

#include "engine/core/Event.h"
#include "engine/core/Rect.h"
#include "engine/input/Pointer.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

namespace engine {

class UiRect;

/// Whether scrolling springs back or stops at the ends.
ENGINE_ENUM(ScrollEnds, Elastic = 0, Clamped = 1)

/// Scrolls `content` by dragging. The content's parent is the viewport (Window); add a ClipArea there to hide what is
/// outside.
class ScrollView : public Component, public DragTarget {
public:
    void Fields(FieldVisitor& f) override;
    void SwitchedOff() override;
    void LateUpdate() override;

    void DragPossible(const PointerEvent& event) override; // stops the inertia
    void DragBegin(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;
    void DragEnd(const PointerEvent& event) override;

    UiRect* Content() const { return content.Get(); }
    UiRect* Window() const;

    /// (0, 0) shows the left and bottom end, (1, 1) the right and top.
    Vec2 NormalizedPosition() const;
    Vec2 Velocity() const { return velocity; } // per second
    void SetVelocity(Vec2 newVelocity) { velocity = newVelocity; }

    void SetDirections(bool horizontally, bool vertically);
    void SetEnds(ScrollEnds newEnds) { ends = newEnds; }
    void SetInertia(bool on) { inertia = on; }

    /// Raised with the normalized position when the content moves or is resized.
    Event<Vec2> OnScrolled;

private:
    /// Both in the viewport's local space.
    struct Extent {
        Rect window;
        Rect content;
        bool operator==(const Extent& o) const;
    };
    Extent Measure() const;
    /// The correction that would bring the content back within its limits after a move by `shift`.
    Vec2 Gap(Vec2 shift = {}) const;
    void MoveBy(Vec2 step);
    float Glide(float& speed, float gap, float seconds) const;

    Ref<UiRect> content;
    bool horizontal = false;
    bool vertical = true;
    ScrollEnds ends = ScrollEnds::Elastic;
    bool inertia = true;

    Vec2 velocity;
    int finger = kNoFinger;
    Vec2 fingerStart; // in the viewport's local space
    Vec2 contentStart;
    Extent seen; // in the last frame

    static constexpr int kNoFinger = -1;
};

} // namespace engine
