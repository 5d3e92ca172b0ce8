#pragma once

#include "game/placement/targets/PlacementSlotBase.h"

namespace engine {
class SpriteRenderer;
}

namespace VidorudIvode {

/// A card slot. The card's picture is turned and resized for as long as it is inserted.
class PlacementActionCreditCard final : public PlacementSlotBase {
public:
    bool CanInteractWith(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnCardPlacedAction(ItemBase& item);
    void OnCardRemovedAction(ItemBase& item);

    engine::Vec3 cardOnPlacedRotation; // world angles
    Vec2 cardDrawSize{1, 1};

    engine::Ref<engine::SpriteRenderer> insertedVisual; // null until a card has landed
    engine::Vec3 originalRotation;
    Vec2 originalCardDrawSize;
};

} // namespace VidorudIvode
