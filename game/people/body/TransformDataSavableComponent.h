#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/ISavableComponent.h"

namespace VidorudIvode {

/// Saves its object's local position and rotation.
class TransformDataSavableComponent final : public engine::Component, public ISavableComponent {
public:
    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override { return ComponentState::Modified; }
};

} // namespace VidorudIvode
