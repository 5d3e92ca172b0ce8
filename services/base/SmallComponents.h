#pragma once

#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Component.h"

namespace Kivorra {

/// Marks the object that carries it.
class IntroSceneController final : public engine::Component {};

/// What a template's stand-in consists of.
class PlaceholderReferences final : public engine::Component {
public:
    /// The object's own, when the template names none.
    engine::Renderer* Renderer();
    void Fields(engine::FieldVisitor& f) override;

private:
    bool autoUpdateCollider = true;
    engine::Ref<engine::Collider> meshCollider;
    engine::Ref<engine::Renderer> rendererComponent;
};

} // namespace Kivorra
