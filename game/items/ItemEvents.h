#pragma once

#include "engine/core/Event.h"
#include "game/core/MonoSingleton.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

/// Raises an event for every item that is destroyed while its scene is loaded.
class ItemEvents final : public MonoSingleton<ItemEvents> {
public:
    engine::Event<ItemBase&> OnItemDestroy;

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace VidorudIvode
