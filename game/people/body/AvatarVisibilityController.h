#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace engine {
class Renderer;
}

namespace VidorudIvode {

/// Tells when the renderer beside it has left the view of every camera. Works without a window too.
class AvatarVisibilityController final : public engine::Component {
public:
    engine::Event<> OnItemBecameInvisible;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Update() override;

private:
    engine::Ref<engine::Renderer> renderer;
    bool wasVisible = false;
};

} // namespace VidorudIvode
