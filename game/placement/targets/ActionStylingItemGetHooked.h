#pragma once

#include "game/items/actions/ActionGetHooked.h"

namespace VidorudIvode {

/// Clothing that can hang. The item's controller sets both flags from the catalogue.
class ActionStylingItemGetHooked final : public ActionGetHooked {
public:
    bool IsHangable = false;
    bool OnlyClothingHangers = false; // plain hooks refuse it

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace VidorudIvode
