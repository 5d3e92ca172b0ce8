/*
 * Declares the pointer handler through which clothes are pulled off a mannequin, with the outfit
 * and the removal both left to the mannequin's controller.
 */
#pragma once

#include "game/people/clothes/WornItemPointerEvents.h"

namespace VidorudIvode {

class MannequinController;

/// The touch relay of a mannequin.
class MannequinItemClickPointerEvents final : public WornItemPointerEvents {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    const AttachmentsHandler* OutfitToPullFrom() const override;
    void TakeOff(const ItemBaseSO& worn, ItemDraggable& garment) override;

private:
    // Must be assigned, since both overrides go through it.
    engine::Ref<MannequinController> mannequinController;
};

} // namespace VidorudIvode
