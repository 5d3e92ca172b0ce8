#pragma once

#include "engine/scene/Component.h"

namespace Kivorra {

/// Counts presses in a row on its rectangle. It only watches: the presses still reach the game.
class ActionButton final : public engine::Component {
public:
    static int ActionCounted();
    static void Reset();

    void Started() override { Reset(); }
    void Update() override;
};

} // namespace Kivorra
