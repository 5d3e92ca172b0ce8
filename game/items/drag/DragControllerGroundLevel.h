#pragma once

#include "game/items/drag/DragControllerBase.h"

namespace VidorudIvode {

/// For items that roll or slide: keeps them on the floor during the drag.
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
