#pragma once

#include "engine/core/Vec.h"
#include "game/items/clicks/ClickActionStateChanger.h"

#include <vector>

namespace VidorudIvode {

/// Moves a target to one position per state.
class ClickActionPositionChanger final : public ClickActionStateChanger {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void ExecuteStateChangeActions(bool playerClicked) override;
    size_t ListedStates() const override
    {
        return useTransforms ? positionTransformStates.size() : positionVectorStates.size();
    }

private:
    engine::Ref<engine::Object> target;
    bool useTransforms = false;                     // false: use positionVectorStates
    std::vector<engine::Vec3> positionVectorStates; // offsets from this object
    std::vector<engine::Ref<engine::Object>> positionTransformStates;
};

} // namespace VidorudIvode
