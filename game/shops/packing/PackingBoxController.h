#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Ease.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/saving/ICloneListener.h"
#include "game/saving/PackedItemData.h"

#include <string>

namespace VidorudIvode {

class ActionPackingPaperReceive;

/// A gift box. It keeps one item out of sight, by its instance id, and gives it back on a tap.
class PackingBoxController final : public engine::Component,
                                   public SavableComponent<PackedItemData>,
                                   public ICloneListener {
public:
    void AddGiftItem(ItemDraggable& item);
    /// Empty for an empty box.
    const std::string& PackedItemId() const { return packedItemId; }
    /// The clone takes the packed item over, since only one box can own it.
    void OnClonedFrom(SavableItem& original) override;

    PackedItemData State() const override;
    PackedItemData Defaults() const override { return {}; }
    void Restore(const PackedItemData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void OnItemsLoaded();
    void Unpack();
    /// False when the record is there but its template is not: opening would lose the item.
    bool LoadPackedItem();
    void ReleasePackedItem();
    void ShrinkAway(int sortingOrder);
    void SpawnBurst(ItemsContainer* container, int sortingOrder);

    engine::Ref<ItemDraggable> selfItem;
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ActionPackingPaperReceive> packingPaperReceive;
    float scaleOutDuration = 0.25f;
    engine::Ease boxScaleOutCurve = engine::Ease::InBack;
    float itemScaleInDuration = 0.4f;
    engine::Ease itemScaleInCurve = engine::Ease::OutBack;

    std::string packedItemId;
    engine::Ref<ItemDraggable> packedItem; // hidden; only during the visit in which it was packed
    bool isOpening = false;
    bool isFromOlderVersion = false;
};

} // namespace VidorudIvode
