#pragma once

#include "engine/core/PerRun.h"
#include "game/placement/PlacementBase.h"

#include <vector>

namespace VidorudIvode {

class ActionMatchAvatarDirection;

/// The handle of a push cart. An avatar that is dropped on it lands behind the cart and takes it into its left hand.
class CartHandlePlacementSpot final : public PlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase&) override {} // it flies nothing itself
    Vec2 GetPlacePos(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Destroyed() override;

private:
    bool IsCartFlipped() const;
    void HandOver(ItemDraggable& avatar);
    void StopWaitingFor(ItemDraggable& avatar);

    /// On their way to any handle, and the handle that waits for each.
    struct Approach {
        engine::Ref<ItemBase> avatar;
        engine::Ref<CartHandlePlacementSpot> handle;
    };
    static inline engine::PerRun<std::vector<Approach>> interactingItems;

    engine::Ref<engine::Object> placeSpot;                              // where the avatar stands
    engine::Ref<engine::Object> visualFlipTransform;                    // its x scale tells which way the cart faces
    engine::Ref<ActionMatchAvatarDirection> actionMatchAvatarDirection; // optional
};

} // namespace VidorudIvode
