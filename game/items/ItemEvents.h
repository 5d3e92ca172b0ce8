#pragma once

#include "engine/core/Event.h"
#include "game/core/MonoSingleton.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

/// Tells of every item that goes while its scene is there.
class ItemEvents final : public MonoSingleton<ItemEvents> {
public:
    engine::Event<ItemBase&> OnItemDestroy;

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace VidorudIvode
