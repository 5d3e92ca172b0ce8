#pragma once

#include "game/items/clicks/ClickActionBase.h"

namespace VidorudIvode {

/// A tap on an avatar opens the pose panel for it, in scenes that have one.
class ClickActionAnimationSelection final : public ClickActionBase {
protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;
};

} // namespace VidorudIvode
