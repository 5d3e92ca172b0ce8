#pragma once

#include "engine/core/Event.h"
#include "engine/core/Rect.h"
#include "engine/scene/Component.h"

#include <array>

namespace engine {

/// A UI rectangle, attached to its parent's by two anchors, where (0, 0) and (1,
/// 1) are the parent's corners. With equal anchors it keeps its size and its
/// offset from that point; otherwise it stretches with the space between them. The
/// rectangle and the object's transform stay in sync: moving one moves the other.
class UiRect final : public Component {
public:
    void Fields(FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Moved() override;
    void TreeChanged() override;

    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    void SetAnchors(Vec2 min, Vec2 max);
    Vec2 Pivot() const { return pivot; }

    /// Offset of the pivot from the corresponding point between the anchors.
    Vec2 Position() const { return Current().position; }
    void SetPosition(Vec2 to);
    /// Size minus the distance between the anchors.
    Vec2 SizeDelta() const { return Current().sizeDelta; }
    void SetSizeDelta(Vec2 delta);
    /// Offsets from the min and max anchors to the corresponding corners.
    Vec2 OffsetMin() const { return Position() - sizeDelta * pivot; }
    Vec2 OffsetMax() const { return Position() + sizeDelta * (Vec2{1, 1} - pivot); }
    void SetOffsets(Vec2 min, Vec2 max);

    /// In local space, with the pivot at the origin.
    const Rect& Local() const { return Current().local; }
    Vec2 Size() const { return Local().Size(); }
    void SetSize(Vec2 size); // absolute size, regardless of the anchors

    /// Bottom left, top left, top right, bottom right. On a screen canvas these are pixels.
    std::array<Vec3, 4> WorldCorners() const;
    bool ContainsScreenPoint(Vec2 pixel) const;
    Vec2 ScreenToLocal(Vec2 pixel) const;

    /// Recomputes the rectangle after its fields or its transform were changed directly.
    void Refresh();

    Event<> OnResized;

private:
    const UiRect& Current() const;
    void FollowObject();
    void Place();
    Rect Frame() const;
    Vec2 Origin(const Rect& frame) const;
    LifeId ParentLife() const;

    Vec2 anchorMin{0.5f, 0.5f};
    Vec2 anchorMax{0.5f, 0.5f};
    Vec2 pivot{0.5f, 0.5f};
    Vec2 position;
    Vec2 sizeDelta{100, 100};

    // Cached by Place:
    bool placed = false;
    Rect local;
    Vec2 origin;   // the point in the parent that `position` is relative to
    Vec2 placedAt; // the resulting local position
    LifeId parent;
};

} // namespace engine
