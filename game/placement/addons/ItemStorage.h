#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

/// Marks the container beside it as a place where things are put away: a basket, a box, a shelf, a fridge. Food that
/// lies there is not combined with what is put beside it, and no dispenser takes back what a player has put there.
class ItemStorage final : public engine::Component {
public:
    /// Goes by the container that the item lies in itself: a plate in a fridge is still a plate.
    static bool Keeps(const ItemBase& item);
    /// Neither uses up the other: one of them is put away.
    static bool KeepsApart(const ItemBase& one, const ItemBase& other) { return Keeps(one) || Keeps(other); }
};

} // namespace VidorudIvode
