#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"

namespace engine {

class UiRect;

/// What a component implements to put rectangles where they belong: first its own, by what is in
/// it, then its children's.
class UiArranger {
public:
    virtual void FitSelf() {}
    virtual void ArrangeChildren() {}

protected:
    ~UiArranger() = default;
};

/// What knows how large it would like to be: a text, a picture, a group. 0: it does not matter.
class UiSized {
public:
    virtual Vec2 PreferredSize() const = 0;

protected:
    ~UiSized() = default;
};

/// Keeps the interface in order: once a frame, and only if something of it has changed.
class UiLayout {
public:
    /// Something has changed that others may be arranged by.
    static void Note();
    static void Step(); // once a frame, before drawing
    /// At once, for those who need to know what will be where.
    static void Force(Object& root);

    /// What its components ask for, else the size that it has.
    static Vec2 PreferredSize(const UiRect& rect);
};

} // namespace engine
