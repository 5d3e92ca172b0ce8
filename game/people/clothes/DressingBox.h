#pragma once

#include "engine/scene/Component.h"
#include "engine/skeleton/Forward.h"

namespace VidorudIvode {

/// On the box over which an avatar is dressed: turns it with a body that lies or leans back. Around whoever is upright,
/// it stands still.
class DressingBox final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void LateUpdate() override;

private:
    engine::Ref<engine::Skeleton> skeleton;
};

} // namespace VidorudIvode
