#pragma once

#include "engine/core/Vec.h"
#include "game/items/actions/ActionBase.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class MannequinController;

/// On a mannequin: puts on a garment that is dropped on it, and drops every piece that this takes off.
class ActionMannequinStylingItemReceiver final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase&) override {}

    std::string MannequinID; // set by the controller

    void Fields(engine::FieldVisitor& f) override;

private:
    void PutOn(ItemBase& garment, ItemBaseSO& item);

    std::vector<Category> receivingItemCategories; // empty: all
    engine::Ref<MannequinController> mannequinController;
    bool isProcessingItem = false; // a dropped piece must not be put back on
};

} // namespace VidorudIvode
