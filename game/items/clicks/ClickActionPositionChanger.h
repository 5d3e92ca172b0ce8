#pragma once

#include "engine/core/Vec.h"
#include "game/items/clicks/ClickActionStateChanger.h"

#include <vector>

namespace VidorudIvode {

/// Puts something where the state has it.
class ClickActionPositionChanger final : public ClickActionStateChanger {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void ExecuteStateChangeActions(bool playerClicked) override;

private:
    engine::Ref<engine::Object> target;
    bool useTransforms = false;                     // else places are given from this object
    std::vector<engine::Vec3> positionVectorStates; // from this object
    std::vector<engine::Ref<engine::Object>> positionTransformStates;
};

} // namespace VidorudIvode
