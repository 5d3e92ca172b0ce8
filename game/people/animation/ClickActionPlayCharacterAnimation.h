#pragma once

#include "game/items/clicks/ClickActionBase.h"
#include "game/people/animation/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// A tap toggles an animation of every avatar on a placement.
class ClickActionPlayCharacterAnimation final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    engine::Ref<AnimationData> animationData;
    engine::Ref<PlacementBase> placementBase;
};

} // namespace VidorudIvode
