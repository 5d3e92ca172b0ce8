#pragma once

#include "game/items/Forward.h"

namespace VidorudIvode {

class ActionLiquidFill;

/// Clears what lies on an item that an avatar eats or drinks.
class ItemDestroyController {
public:
    /// Sets down everything in the item that is not food, with what it carries, one unit below `y`.
    /// The caller then destroys the item with the food that is left in it.
    static void DestroyFoodItems(ItemBase& item, float y);
    /// Uses up one portion of the drink. Whipped cream on it is destroyed, anything else set down.
    static void HandleLiquidFillItem(ItemBase& item, float y, ActionLiquidFill& liquidFill);
};

} // namespace VidorudIvode
