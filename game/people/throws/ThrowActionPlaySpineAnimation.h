#pragma once

#include "game/items/actions/FlagActions.h"

#include <string>

namespace VidorudIvode {

class AnimationsController;

/// The clip that an item plays while it is thrown. Only the throw event calls it.
class ThrowActionPlaySpineAnimation final : public FlagAction {
public:
    void SetAnimationOnThrowStart();
    void StopAnimationOnThrowEnd();

    void Fields(engine::FieldVisitor& f) override;

private:
    int trackIndex = 0;
    engine::Ref<AnimationsController> animationsControl;
    std::string throwedAnim;
    std::string idleAnim;
};

} // namespace VidorudIvode
