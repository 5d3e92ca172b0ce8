#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

struct DressUpItemData;

/// The floor rectangle onto which an outgoing collection or truck returns the player's things.
struct DropArea {
    engine::Vec2 from;
    engine::Vec2 to;

    static DropArea Between(const engine::Object& from, const engine::Object& to);
    engine::Vec2 RandomPoint() const;
    /// Puts a loose copy of a worn piece there: at once, or in a flight from `origin`. Makeup and hair are skipped.
    void DropGarment(const DressUpItemData& piece, const engine::Object* origin = nullptr) const;
};

/// Takes the item out of whatever holds it and puts it there at once, without a drop decision.
void LayOnFloor(ItemBase& item, engine::Vec2 at);

} // namespace VidorudIvode
