#pragma once

#include "game/care/CareReceiver.h"
#include "game/items/actions/FlagActions.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// A brush that lathers a face with the blob of foam that lies on it.
class ActionShavingBrush final : public FlagAction {
public:
    ItemBase* GetFoamItem() const;                          // the blob, or null
    ItemBaseSO* FoamItem() const { return foamItem.Get(); } // what the avatar wears afterwards
    float Delay() const { return delay; }

    bool CanInteractWith(ItemBase& other) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<ItemIDMapperContainer> shavingFoamItemRef;
    engine::Ref<ItemBaseSO> foamItem;
    float delay = 0.45f;
    engine::Ref<ItemsContainer> itemContainer;
};

/// On an avatar: takes the brush's foam. Foam is not saved.
class ActionShavingBrushReceive final : public CareReceiver {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    void Lather(const ActionShavingBrush& brush) const;

    std::vector<Category> receivingItemCategories;
};

} // namespace VidorudIvode
