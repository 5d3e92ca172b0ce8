#pragma once

#include "services/devtools/console/DevOverlay.h"

#include <string>

namespace VidorudIvode {

class ItemPrefabsData;

/// A panel with a text field that drops items in front of the camera. It stays across scene loads.
class SpawnItemByIDManager final : public Kivorra::DevOverlay {
public:
    /// Call on an inactive original: shows or hides a copy of it.
    void SpawnSelf();
    /// Each piece between commas or line breaks names an item by its id ("I_12_0") or a part of its name, or else
    /// garments by their category and the start of their names ("Hat_Beanie"). Ignored outside the rooms.
    void OnSubmit(const std::string& text);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    engine::Routine SpawnAll(std::string text);
    void Draw() override;

    engine::Ref<ItemPrefabsData> data;

    engine::Ref<engine::Object> spawnedManager;
    std::string inputField;
};

} // namespace VidorudIvode
