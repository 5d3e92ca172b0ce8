#pragma once

#include "game/people/animation/Forward.h"
#include "game/people/clothes/WornItemPointerEvents.h"
#include "game/placement/Forward.h"

#include <optional>

namespace engine {
class Collider;
}

namespace VidorudIvode {

/// The touch relay of an avatar's head or hand. A tap is for the avatar, also on a worn piece; a drag or a long press
/// pulls the piece off.
class HeadItemClickPointerEvents final : public WornItemPointerEvents {
public:
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void SwitchedOn() override { UpdateCollider(); }
    void SwitchedOff() override;

protected:
    const AttachmentsHandler* OutfitToPullFrom() const override;
    void TakeOff(const ItemBaseSO& worn, ItemDraggable& garment) override;

private:
    void UpdateCollider();
    engine::Routine PullOffAfterLongPress();
    void PullOff(const PointerEvent& event);
    /// Ends the wait for a tap or a drag, if this finger began it.
    std::optional<PointerEvent> EndPress(int finger);

    engine::Ref<SavableAvatar> savableAvatar;
    bool checkContainerForItems = false; // a hand: it can be touched only while it is gloved and empty
    engine::Ref<ItemsContainer> itemsContainer;
    engine::Ref<engine::Collider> toggleCollider;
    std::optional<PointerEvent> press; // on a worn piece, of which the avatar has not heard yet
    engine::RoutineId longPress = 0;
};

} // namespace VidorudIvode
