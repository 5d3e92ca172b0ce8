#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

/// Marks a placement that is a floor, as in an elevator: it also takes what stands on nothing else, such as a
/// wheelchair.
class FloorPlacement final : public engine::Component {
public:
    /// Whether the item stands on nothing but floors.
    static bool IsNeededBy(const ItemBase& item);
    /// Whether such an item may stand here. Mats lie on flush floors only.
    bool Takes(const ItemBase& item) const;

    /// With the floor of the room. Any other, such as a stage, is a step up.
    bool IsFlush() const { return isFlush; }
    /// Where whoever pushes a cart onto it steps off. Null if they stay where they walked.
    const engine::Object* StepOff() const { return stepOff.Get(); }
    void Fields(engine::FieldVisitor& f) override;

private:
    bool isFlush = true;
    engine::Ref<engine::Object> stepOff;
};

} // namespace VidorudIvode
