#pragma once

#include "game/items/drag/DragControllerBase.h"

namespace VidorudIvode {

/// For what rolls or slides: it stays on the floor while the finger moves it.
class DragControllerGroundLevel final : public DragControllerBase {
public:
    float GroundLevelOffset() const { return groundLevelOffset; }

    void Fields(engine::FieldVisitor& f) override;

protected:
    void UpdatePos(engine::Vec2 target) override;

private:
    float groundLevelOffset = 0;
};

} // namespace VidorudIvode
