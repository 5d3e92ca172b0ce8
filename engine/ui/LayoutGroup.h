#pragma once

#include "engine/core/Rect.h"
#include "engine/scene/Component.h"
#include "engine/ui/UiLayout.h"

#include <vector>

namespace engine {

/// Base of layouts that arrange their children's rectangles. Inactive children are skipped.
class LayoutGroup : public Component, public UiArranger, public UiSized {
public:
    void Fields(FieldVisitor& f) override;

protected:
    std::vector<UiRect*> Members() const;
    /// Its own rectangle without the padding.
    Rect Room() const;
    Vec2 PaddingSize() const { return padding.min + padding.max; }
    /// A box of `size`, placed in `room` by the alignment: (0, 0) bottom left, (1, 1) top right.
    Rect Aligned(Vec2 size, const Rect& room) const;
    static void Put(UiRect& member, const Rect& box);

private:
    Rect padding; // min: left and bottom, max: right and top
    Vec2 alignment{0, 1};
};

/// Resizes its rectangle to the preferred size of its content.
class ContentFit final : public Component, public UiArranger {
public:
    void Fields(FieldVisitor& f) override;
    void FitSelf() override;

private:
    bool horizontal = false;
    bool vertical = false;
};

} // namespace engine
