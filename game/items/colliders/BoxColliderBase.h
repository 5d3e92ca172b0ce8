#pragma once

#include "engine/core/Rect.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/items/actions/ItemRotation.h"

namespace engine {
class BoxCollider;
}

namespace VidorudIvode {

ENGINE_ENUM(ColSide, Top, Bot, Right, Left)

/// Size and overlap queries for one box collider of an item.
/// Sizes are local, or in world units with `useScale`.
class BoxColliderBase : public engine::Component {
public:
    engine::BoxCollider& GetBoxCollider() const { return *col; }

    void SetBox(engine::Vec2 size, engine::Vec2 offset);
    engine::Vec2 GetCenterPos() const { return WorldBounds().Center(); }
    virtual engine::Vec2 GetSize(bool useScale) const;
    float GetWidth(bool useScale) const { return GetSize(useScale).x; }
    float GetHalfWidth(bool useScale) const { return GetSize(useScale).x / 2; }
    float GetHalfHeight(bool useScale) const { return GetSize(useScale).y / 2; }
    float GetSidePosition(ColSide side, bool useScale) const;
    engine::Vec2 GetLeftPos() const { return GetCenterPos() - GetSize(false) / 2; }  // lower left
    engine::Vec2 GetRightPos() const { return GetCenterPos() + GetSize(false) / 2; } // upper right

    /// The size when the item has that rotation.
    engine::Vec2 GetSizeForItem(const ItemBase& item, ItemRotation rotation) const;
    float GetWidthForItem(const ItemBase& item, ItemRotation rotation) const
    {
        return GetSizeForItem(item, rotation).x;
    }
    float GetHeightForItem(const ItemBase& item, ItemRotation rotation) const
    {
        return GetSizeForItem(item, rotation).y;
    }

    // These treat the other box as if its object were at `atPos`. Touching edges count.
    bool Intersects(const BoxColliderBase& otherBox, engine::Vec2 atPos) const;
    float GetHorizontalOverlap(const BoxColliderBase& otherBox, engine::Vec2 atPos) const;
    float GetVerticalOverlap(const BoxColliderBase& otherBox, engine::Vec2 atPos) const;
    float GetHorizontalNotOverlapped(const BoxColliderBase& otherBox, engine::Vec2 atPos) const;
    float GetNormalizedHorizontalOverlap(float overlap) const; // as a fraction of this box's width

    bool IsColliderFullyInside(const BoxColliderBase& inner) const;
    bool IsColliderInsideByWidth(const BoxColliderBase& inner) const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    engine::Rect WorldBounds() const;
    engine::Rect BoundsAt(engine::Vec2 atPos) const; // as if its object were at `atPos`

private:
    engine::Ref<engine::BoxCollider> col;
};

} // namespace VidorudIvode
