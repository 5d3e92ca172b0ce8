#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/core/records/ISavableComponent.h"

#include <optional>
#include <string>

namespace VidorudIvode::HomeCustomization {

struct HomeAreaData {
    engine::Vec3 homeAreaPosition;
    std::string prefabPath; // below HomeAreaItemLoader::ITEMS_PATH

    void Fields(engine::FieldVisitor& f);
};

/// Saves where a home item rests and which template it is made from.
class HomeAreaSavableComponent final : public engine::Component, public ISavableComponent {
public:
    static constexpr const char* RECORD_KEY = "HomeAreaSavableComponent";

    void SetPrefabPath(std::string path) { prefabPath = std::move(path); }
    void UpdateLastValidPosition(engine::Vec3 position) { lastValidPosition = position; }

    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override { return ComponentState::Unknown; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    std::string prefabPath;
    std::optional<engine::Vec3> lastValidPosition;
};

} // namespace VidorudIvode::HomeCustomization
