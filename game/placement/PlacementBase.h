#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemRotation.h"
#include "game/placement/PlacementReactionData.h"

#include <vector>

namespace VidorudIvode {

/// A place on an item where another can be put down.
class PlacementBase : public ActionBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase& item) override;
    /// The item is still on its way here, or bouncing.
    bool IsPlacementStillActive(const ItemBase& item) const;

    virtual engine::Vec2 GetPlacePos(ItemBase& item) const = 0;
    virtual ItemsContainer* GetItemsContainer(ItemBase& item) const;
    ItemsContainer* GetItemsContainer() const { return objectContainer.Get(); }
    ItemRotation PlacementRotation() const { return placementRotation; }
    float GetItemWidth(const ItemBase& item) const;
    void SetTemporaryDisableAvatarPlacement(bool disable) { temporaryDisableAvatarPlacement = disable; }

    bool ModifyScale = true;       // a thing returns to its normal size as it flies here
    bool BlockInteraction = false; // accepts nothing

    engine::Event<ItemBase&> OnPlacementCoroutineStart; // on its way
    engine::Event<ItemBase&> OnItemPlaced;              // at rest
    engine::Event<ItemBase&> OnPlacementAnimationCompleted;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    bool ignoreCustomBase = false;
    bool useBounce = false;
    ItemRotation placementRotation = ItemRotation::Horizontal;
    bool limitItemCount = false;
    int maxCount = 0;
    AvatarAgeCategory allowAddAvatarOfType = AvatarAgeCategory::None;
    bool blockNonAvatar = false;
    bool blockPlacementIfAnyParentIsAvatar = true;
    bool blockByType = false;
    std::vector<ItemType> blockTypes;
    bool allowOnlyByType = false;
    std::vector<ItemType> allowTypes;
    bool allowOnlySpecificItems = false;
    engine::Ref<ItemIDMapperContainer> allowedItemsMapper;
    bool blockSpecificItems = false;
    engine::Ref<ItemIDMapperContainer> blockedItemsMapper;
    PlacementReactionData placementReactionData;
    bool useCustomPlaceCurve = false;
    engine::Ref<PlacementCurveSO> customPlaceCurve;
    bool useCustomPlaceBounce = false;
    engine::Ref<PlacementBounceSO> customPlaceBounce;
    bool disableActionRotateAnimation = false;
    engine::Ref<ItemsContainer> objectContainer;
    bool temporaryDisableAvatarPlacement = false;
};

} // namespace VidorudIvode
