#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// Items in a container take part in no interaction, and lose what was stacked on them as they enter.
class DisableItemOverlapController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnItemPlacementStart(ItemBase& item, bool onSceneStart);
    void OnItemRemoved(ItemBase& item);

    engine::Ref<ItemsContainer> container;
};

} // namespace VidorudIvode
