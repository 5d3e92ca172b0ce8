#pragma once

#include "engine/text/Text.h"

namespace engine {

/// World-space text in a box centred on the object.
class TextRenderer final : public Text {
public:
    void Fields(FieldVisitor& f) override;

    void SetSize(Vec2 units);
    Rect LocalBounds() const override { return Box(); }

protected:
    Rect Box() const override { return Rect::At({}, size); }
    float Unit() const override;

private:
    Vec2 size{8, 2};
};

} // namespace engine
