#pragma once

#include "game/items/actions/ActionBase.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// Changes how much of an item must cover the hands of the avatars in a container.
class OverrideAvatarOverlapBoundsMode final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void OnItemsLoaded();
    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);

    engine::Ref<ItemsContainer> itemsContainer;
    InteractionOverlapBounds interactionOverlapBounds = InteractionOverlapBounds::Ground;
};

} // namespace VidorudIvode
