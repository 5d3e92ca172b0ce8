#pragma once

#include "game/items/clicks/ClickPointerEvents.h"

namespace VidorudIvode {

/// ClickPointerEvents for the town map: a drag without subscribers rotates the town.
class MapPointerEvents final : public ClickPointerEvents {
protected:
    void Scroll(const PointerEvent& event) override;
    void EndScroll(const PointerEvent& event) override;
    bool CancelScroll(int finger) override;
};

} // namespace VidorudIvode
