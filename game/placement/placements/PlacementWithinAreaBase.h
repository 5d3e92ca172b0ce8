#pragma once

#include "game/placement/IAreaWithDepth.h"
#include "game/placement/PlacementBase.h"

#include <optional>

namespace VidorudIvode {

/// Places items anywhere in an area, shifted just enough to lie inside. An item wider than the area, or of the
/// receiver's own kind (a plate on a plate), can have a dedicated spot.
class PlacementWithinAreaBase : public PlacementBase {
public:
    virtual Vec2 GetCenterPos() const = 0;
    virtual float GetPlacementAreaMaxWidth() const = 0;
    virtual Vec2 GetAreaPlacePos(ItemBase& item) const = 0;

    bool CanInteractWith(ItemBase& item) const override;
    Vec2 GetPlacePos(ItemBase& item) const override;
    Vec2 GetMiddleOf(ItemBase& item) const override;
    using PlacementBase::GetItemsContainer;
    ItemsContainer* GetItemsContainer(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    /// The nearest place in the area at which the item is in view. What is let go beyond its end does not cover what
    /// lies there. Null if people who sit there hide it everywhere.
    std::optional<Vec2> FindInside(const BoxColliderBase& area, ItemBase& item, float y) const;
    /// Whoever comes to a place for one person, such as a step of a podium or a trolley, takes the place of the first.
    void TakePlace(const BoxColliderBase& area, ItemBase& newcomer);

private:
    enum class Place { Area, SameItem, Wider };

    /// Whether two people cannot stand there side by side, so that the first makes room.
    bool IsForOne(const BoxColliderBase& area, const ItemBase& person) const;
    Place PlaceFor(ItemBase& item) const;
    bool IsSameKind(ItemBase& item) const;
    bool IsWider(const ItemBase& item) const;
    bool IsStackBlocked(const ItemBase& item) const;
    bool AcceptsWider(const ItemBase& item) const;
    std::vector<ItemBase*> ContainedItems() const;

    bool allowWiderItems = false; // up to allowWiderMaxWidth
    float allowWiderMaxWidth = 0;
    bool addWiderItems = false; // one item, only while the area is empty
    engine::Ref<engine::Object> widerItemPos;
    engine::Ref<ItemsContainer> widerItemContainer;
    bool addSameItemInside = false; // one item, only while the area is empty
    engine::Ref<engine::Object> sameItemPos;
    engine::Ref<ItemsContainer> sameItemContainer;
    bool treatSameItemAsWider = false;
    engine::Ref<ItemsContainer> areaContainer;
    bool isQueue = false; // people wait here for their turn, and nobody makes room
};

/// The area is a whole box collider.
class PlacementWithinArea final : public PlacementWithinAreaBase, public IAreaWithDepth {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    Vec2 GetCenterPos() const override;
    float GetPlacementAreaMaxWidth() const override;
    Vec2 GetAreaPlacePos(ItemBase& item) const override;
    float GetTopY() const override;
    float GetBottomY() const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<BoxColliderBase> placementArea;
};

/// A box into which items sink, so that only their upper part shows. What is wider than the box lies on its rim.
class PlacementWithinBox final : public PlacementWithinAreaBase {
public:
    void StartAction(ItemBase& item) override;
    Vec2 GetCenterPos() const override;
    float GetPlacementAreaMaxWidth() const override;
    Vec2 GetAreaPlacePos(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    static constexpr float MIN_OBJECT_ABOVE_PLACEMENT = 0.4f; // of the item's height
    static constexpr float kMinAbove = 1.1f;                  // in units, so that a coin can be seen and taken
    static constexpr float kMaxAbove = 0.8f;                  // of the height, so that it is still inside

    float RestingY(const ItemBase& item, float bottom, float rim) const;

    engine::Ref<BoxColliderBase> placementArea;
};

} // namespace VidorudIvode
