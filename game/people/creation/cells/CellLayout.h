#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/people/creation/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Scales an overlay that was drawn for a cell of `referenceSize` to the cell that it is in.
class ProportionalScaleUI final : public engine::Component {
public:
    void UpdateSize();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<engine::UiRect> parentRect;
    engine::Vec2 referenceSize{512, 512};
};

/// Moves an overlay to a position of its own for particular cell sizes.
class CustomPositionByDeltaSize final : public engine::Component {
public:
    void UpdatePosition();

    void Fields(engine::FieldVisitor& f) override;

private:
    struct PositionByDeltaSize {
        engine::Vec2 deltaSize;
        engine::Vec2 position;

        void Fields(engine::FieldVisitor& f);
    };

    engine::Ref<engine::UiRect> rt;
    engine::Ref<engine::UiRect> dressUpItemRt;
    std::vector<PositionByDeltaSize> positionsByDeltaSize;
};

} // namespace VidorudIvode
