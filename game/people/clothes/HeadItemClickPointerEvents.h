#pragma once

#include "game/people/animation/Forward.h"
#include "game/people/clothes/WornItemPointerEvents.h"
#include "game/placement/Forward.h"

namespace engine {
class Collider;
}

namespace VidorudIvode {

/// The touch relay of an avatar's head or hand.
class HeadItemClickPointerEvents final : public WornItemPointerEvents {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void SwitchedOn() override { UpdateCollider(); }

protected:
    const AttachmentsHandler* OutfitToPullFrom() const override;
    void TakeOff(const ItemBaseSO& worn, ItemDraggable& garment) override;

private:
    void UpdateCollider();

    engine::Ref<SavableAvatar> savableAvatar;
    bool checkContainerForItems = false; // a hand: it can be touched only while it is gloved and empty
    engine::Ref<ItemsContainer> itemsContainer;
    engine::Ref<engine::Collider> toggleCollider;
};

} // namespace VidorudIvode
