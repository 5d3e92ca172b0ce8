#pragma once

#include "game/items/clicks/ClickPointerEvents.h"

namespace VidorudIvode {

/// ClickPointerEvents for the town map: a drag without subscribers rotates the town.
class MapPointerEvents final : public ClickPointerEvents {
public:
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;

    void SwitchedOff() override;

private:
    std::vector<int> mapRotationPointerIds; // fingers that began here and now rotate the town
};

} // namespace VidorudIvode
