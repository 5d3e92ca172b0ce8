/*
 * Carries the template path and the last resting position of a home item between the running scene
 * and its saved record. ItemHomeArea pushes both values in through the setters as they change, so
 * a save can happen at any moment without asking the item.
 */
#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"

#include <optional>
#include <string>

namespace VidorudIvode::HomeCustomization {

struct HomeAreaData {
    engine::Vec3 homeAreaPosition;
    std::string prefabPath; // below HomeAreaItemLoader::ITEMS_PATH

    void Fields(engine::FieldVisitor& f);
};

/// Saves where a home item rests and which template it is made from.
class HomeAreaSavableComponent final : public engine::Component, public SavableComponent<HomeAreaData> {
public:
    static constexpr const char* RECORD_KEY = "HomeAreaSavableComponent";

    void SetPrefabPath(std::string path) { prefabPath = std::move(path); }
    void UpdateLastValidPosition(engine::Vec3 position) { lastValidPosition = position; }

    HomeAreaData State() const override;
    void Restore(const HomeAreaData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    std::string prefabPath;
    // Empty until a position is known, so test it before reading.
    std::optional<engine::Vec3> lastValidPosition;
};

} // namespace VidorudIvode::HomeCustomization
