#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/shops/conveyor/BeltLines.h"

namespace VidorudIvode {

/// The lines of a belt that a ConveyorController drives, or that runs by itself.
class ConveyorLinesController final : public engine::Component {
public:
    void MoveLines(engine::Vec3 moveDelta, ConveyorDirection dir);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;

private:
    bool autoMove = false;
    float speed = 5; // only for autoMove
    ConveyorDirection moveDir = ConveyorDirection::Left;
    float linesSpacing = 0.5f;
    engine::Ref<engine::Object> leftPos;
    engine::Ref<engine::Object> rightPos; // moved to one spacing past the last line
    engine::Ref<engine::Object> container;
    engine::Ref<engine::Object> conveyorLinePrefab;

    BeltLines conveyorLines;
};

} // namespace VidorudIvode
