#pragma once

#include "game/items/actions/FlagActions.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// A touch relay is ignored while anything sits in the listed containers.
class ActionOnPlacedBlockClicks final : public FlagAction {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnContentChanged(ItemBase&) { UpdateBlock(); }
    void UpdateBlock();

    engine::Ref<ClickPointerEvents> clickPointerEvents;
    std::vector<engine::Ref<ItemsContainer>> itemsContainers;
};

} // namespace VidorudIvode
