#pragma once

#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Marks a placement that is a floor, as in an elevator: it also takes what stands on nothing else, such as a
/// wheelchair.
class FloorPlacement final : public engine::Component {
public:
    void Fields(engine::FieldVisitor&) override {}
};

} // namespace VidorudIvode
