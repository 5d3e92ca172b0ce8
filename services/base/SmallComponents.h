#pragma once

#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Component.h"

namespace Kivorra {

/// Marker component without behaviour.
class IntroSceneController final : public engine::Component {};

/// References to the parts of a placeholder object.
class PlaceholderReferences final : public engine::Component {
public:
    /// Falls back to the renderer on this object.
    engine::Renderer* Renderer();
    void Fields(engine::FieldVisitor& f) override;

private:
    bool autoUpdateCollider = true;
    engine::Ref<engine::Collider> meshCollider;
    engine::Ref<engine::Renderer> rendererComponent;
};

} // namespace Kivorra
