#pragma once

#include "game/food/toppings/ToppingSO.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/looks/IVisualHolder.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ItemSpriteRenderersOriginal;

/// An action that draws toppings under its own object and lists them among the item's visuals.
class ToppingHolder : public FlagAction, public IVisualHolder {
public:
    std::vector<engine::Ref<engine::SpriteRenderer>> GetSpriteRenderers() const override
    {
        return spawnedSpriteRenderers;
    }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    /// Null when the game no longer has that topping.
    static const ToppingSO* FindSavedTopping(const std::string& id);

    void DrawTopping(const ToppingSO& topping, engine::Vec2 localPosition, ActionCook::CookState cookState);
    void RemoveDrawnToppings();

private:
    engine::Ref<ItemSpriteRenderersOriginal> itemSpriteRenderersOriginal;
    std::vector<engine::Ref<engine::SpriteRenderer>> spawnedSpriteRenderers;
};

/// Which toppings a generic receiver takes.
struct ToppingFilter {
    bool hasToppingFilter = false;
    std::vector<engine::Ref<ToppingSO>> allowedToppings;
    std::vector<engine::Ref<ItemResourceSO>> allowedResources;

    bool Allows(const ToppingSO& topping, const ItemResourceSO* resource) const;
    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
