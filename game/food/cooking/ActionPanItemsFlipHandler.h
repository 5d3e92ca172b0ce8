#pragma once

#include "engine/time/Routine.h"
#include "game/items/actions/FlagActions.h"
#include "game/placement/Forward.h"

#include <string>

namespace VidorudIvode {

class AnimationsController;

/// A pan that tosses its food: the items follow a point that the pan's flip clip moves.
class ActionPanItemsFlipHandler final : public FlagAction {
public:
    void PlayAnimation();
    /// Ignored while an item is still tilted: the flip then runs to its end.
    void StopAnimation();

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Routine CarryItems(float duration);
    void DropWhatIsStackedOn(ItemBase& item);

    engine::Ref<ItemsContainer> container;
    engine::Ref<engine::Object> followTransform;
    engine::Ref<AnimationsController> animController;
    std::string flipAnimName;

    engine::RoutineId carryRoutine = 0;
};

} // namespace VidorudIvode
