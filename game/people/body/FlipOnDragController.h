#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

#include <vector>

namespace VidorudIvode {

/// Which way a person, or another thing that has a front, looks.
class FlipOnDragController final : public engine::Component {
public:
    bool IsFlipped() const { return isFlipped; }
    void SetOrientation(bool isDefault);
    engine::Event<bool> OnFlip; // true: now the other way

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<engine::Object>> flipTargets; // that are mirrored
    bool isFlipped = false;
};

} // namespace VidorudIvode
