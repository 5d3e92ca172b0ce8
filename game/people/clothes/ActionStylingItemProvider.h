#pragma once

#include "game/items/actions/ActionBase.h"
#include "game/people/outfits/Forward.h"

namespace VidorudIvode {

class StylingItemController;

/// On a garment: tells which catalogue item it is. The receiver does the dressing.
class ActionStylingItemProvider final : public ActionBase {
public:
    ItemBaseSO* DressUpItem() const; // may be null
    bool HasSkeletonStylingItem() const { return static_cast<bool>(skeletonStylingItem); }
    /// Does nothing without a controller.
    void ReplaceItem(const ItemBaseSO& item);

    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase&) override {}
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<StylingItemController> skeletonStylingItem;
    engine::Ref<ItemBaseSO> dressUpItem; // for a garment with pictures of its own
};

} // namespace VidorudIvode
