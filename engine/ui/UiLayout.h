#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"

namespace engine {

class UiRect;

/// Interface for layout components.
/// FitSelf sizes the object's own rectangle; ArrangeChildren then places its children.
class UiArranger {
public:
    virtual void FitSelf() {}
    virtual void ArrangeChildren() {}

protected:
    ~UiArranger() = default;
};

/// Interface for components with a preferred size: texts, images, groups. 0 means no preference.
class UiSized {
public:
    virtual Vec2 PreferredSize() const = 0;

protected:
    ~UiSized() = default;
};

/// Runs the UI layout once per frame, if anything has changed.
class UiLayout {
public:
    /// Marks the layout as dirty.
    static void Note();
    static void Step(); // once a frame, before drawing
    /// Lays out a subtree now, for callers that need its final rectangles.
    static void Force(Object& root);

    /// The largest size that the object's components prefer, or else its current size.
    static Vec2 PreferredSize(const UiRect& rect);
};

} // namespace engine
