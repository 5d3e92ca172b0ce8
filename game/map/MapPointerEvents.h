#pragma once

#include "game/items/clicks/ClickPointerEvents.h"

namespace VidorudIvode {

/// The same for what stands on the town map: a drag that nobody listens to turns the town.
class MapPointerEvents final : public ClickPointerEvents {
public:
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;

    void SwitchedOff() override;

private:
    std::vector<int> mapRotationPointerIds; // fingers that came down here and turn the town
};

} // namespace VidorudIvode
