#pragma once

#include "engine/text/Text.h"
#include "engine/ui/UiLayout.h"

namespace engine {

/// Text in a UI rectangle. It does not receive touches.
class UiText final : public Text, public UiSized {
public:
    void LayOutAnew() override;
    Rect LocalBounds() const override { return Box(); }
    Vec2 PreferredSize() const override;

protected:
    Rect Box() const override;
    float Unit() const override { return 1; }
};

} // namespace engine
