#pragma once

#include "game/food/ActionCook.h"
#include "game/items/spawning/ClickActionSpawn.h"

namespace VidorudIvode {

/// A dispenser whose food comes out in a given cook state.
class ClickActionSpawnCooked final : public ClickActionSpawn {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnItemSpawned(ItemDraggable& item);

    ActionCook::CookState cookState = ActionCook::CookState::Raw;
};

} // namespace VidorudIvode
