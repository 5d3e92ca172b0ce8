#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class SpriteRenderer;
}

namespace VidorudIvode {

class ItemIngredientSO;
class ItemIngredients;

/// Shows extra pictures for what an item holds: ice cubes in water, a slice on orange juice.
class AdditionalIngredientSpritesController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    struct IngredientSprites {
        std::vector<engine::Ref<ItemIngredientSO>> Ingredients;
        std::vector<engine::Ref<engine::SpriteRenderer>> Visuals;
        void Fields(engine::FieldVisitor& f);
    };

    void OnIngredientChanged(ItemIngredientSO*, bool) { UpdateVisuals(); }
    void UpdateVisuals();

    engine::Ref<ItemIngredients> ingredients;
    std::vector<IngredientSprites> customIngredientSprites; // a visual that is listed twice follows the later entry
    bool autoSerializeIngredients = true;
};

} // namespace VidorudIvode
