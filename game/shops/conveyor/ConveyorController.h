#pragma once

#include "engine/core/Delegate.h"
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/shops/conveyor/BeltLines.h"

#include <vector>

namespace VidorudIvode {

class ConveyorLinesController;

/// A belt that shifts objects sideways for its owner. A move begins within the call and calls back in the
/// frame after its last shift. A new move stops the running one, whose callback then never comes.
class ConveyorController final : public engine::Component {
public:
    using Objects = std::vector<engine::Ref<engine::Object>>;
    using Callback = engine::Delegate<>;

    /// Returns the seconds that it will take.
    float MoveDistance(ConveyorDirection dir, float dist, Objects itemsToMove = {}, Callback onFinish = {});
    void Move(ConveyorDirection dir, float duration, Objects itemsToMove = {}, Callback onFinish = {});

    void Fields(engine::FieldVisitor& f) override;

private:
    /// Whether the last step is shortened to end exactly at the distance.
    enum class LastStep { Shortened, Full };

    void StartMove(engine::Routine move);
    engine::Routine Travel(ConveyorDirection dir, float dist, LastStep lastStep, Objects objects, Callback onFinish);

    float speed = 5;
    engine::Ref<ConveyorLinesController> conveyorLines;

    engine::RoutineId moveCoroutine = 0;
};

} // namespace VidorudIvode
