#pragma once

#include "engine/core/Event.h"
#include "engine/core/Rect.h"
#include "engine/scene/Component.h"

#include <array>

namespace engine {

/// A rectangle of the interface. Two anchors hold it to its parent's, whose corners are (0, 0) and
/// (1, 1). Where both are one point, it keeps its size and its distance from there; where they lie
/// apart, it grows and shrinks with the space between them. The object's place in the world always
/// follows; whoever moves the object itself moves the rectangle.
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
    void SetPivot(Vec2 newPivot);

    /// Of the pivot, from its like between the anchors.
    Vec2 Position() const { return Current().position; }
    void SetPosition(Vec2 to);
    /// By how much it is larger than the space between its anchors.
    Vec2 SizeDelta() const { return Current().sizeDelta; }
    void SetSizeDelta(Vec2 delta);
    /// From the lower and the upper anchor to the corners.
    Vec2 OffsetMin() const { return Position() - sizeDelta * pivot; }
    Vec2 OffsetMax() const { return Position() + sizeDelta * (Vec2{1, 1} - pivot); }
    void SetOffsets(Vec2 min, Vec2 max);

    /// In its own space, around its pivot.
    const Rect& Local() const { return Current().local; }
    Vec2 Size() const { return Local().Size(); }
    void SetSize(Vec2 size); // whatever the anchors do

    /// Bottom left, top left, top right, bottom right. On a canvas of the screen these are pixels.
    std::array<Vec3, 4> WorldCorners() const;
    bool ContainsScreenPoint(Vec2 pixel) const;
    Vec2 ScreenToLocal(Vec2 pixel) const;

    /// Puts right what was changed behind its back: its fields, or its object's place.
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

    // As it was placed last:
    bool placed = false;
    Rect local;
    Vec2 origin;   // the point in its parent from which `position` counts
    Vec2 placedAt; // where that put the object
    LifeId parent;
};

} // namespace engine
