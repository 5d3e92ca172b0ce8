#pragma once

#include "engine/core/Event.h"
#include "engine/core/Rect.h"
#include "engine/input/Pointer.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

namespace engine {

class UiRect;

/// What happens at the ends of a list: it springs back, or it stops dead.
ENGINE_ENUM(ScrollEnds, Elastic = 0, Clamped = 1)

/// Moves its content under a finger, behind the window that is the content's parent. A ClipArea
/// there hides what lies outside.
class ScrollView : public Component, public DragTarget {
public:
    void Fields(FieldVisitor& f) override;
    void SwitchedOff() override;
    void LateUpdate() override;

    void DragPossible(const PointerEvent& event) override; // a touch stops it
    void DragBegin(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;
    void DragEnd(const PointerEvent& event) override;

    UiRect* Content() const { return content.Get(); }
    UiRect* Window() const;

    /// (0, 0) shows the left and bottom end, (1, 1) the right and top.
    Vec2 NormalizedPosition() const;
    void SetNormalizedPosition(Vec2 to);
    Vec2 Velocity() const { return velocity; } // a second
    void SetVelocity(Vec2 newVelocity) { velocity = newVelocity; }

    void SetDirections(bool horizontally, bool vertically);
    ScrollEnds Ends() const { return ends; }
    void SetEnds(ScrollEnds newEnds) { ends = newEnds; }
    void SetInertia(bool on) { inertia = on; }

    /// The content has moved or changed its size; with the normalized position.
    Event<Vec2> OnScrolled;

private:
    /// Both in the space of the window.
    struct Extent {
        Rect window;
        Rect content;
        bool operator==(const Extent& o) const;
    };
    Extent Measure() const;
    /// How far the content would have to move to leave no gap, were it moved by `shift`.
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
    Vec2 fingerStart; // in the space of the window
    Vec2 contentStart;
    Extent seen; // in the last frame

    static constexpr int kNoFinger = -1;
};

} // namespace engine
