#pragma once

#include "game/items/ItemBase.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Keeps what is put into a container disabled, and gives a random item back for each tap: a piggy bank.
class ClickRemoveFromPlacement final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);

    engine::Ref<ItemsContainer> container;
    ItemDisableType itemDisableType = ItemDisableType::None;
    engine::Ref<engine::Object> removeToPos;
    std::vector<engine::Ref<OverlapInteraction>> blockInteractionsOnRemove;
};

} // namespace VidorudIvode
