#pragma once

#include "game/items/clicks/ClickActionBase.h"

namespace VidorudIvode {

class PlacementGarland;

/// A tap takes the nearest end piece off a chain of garlands.
class ClickActionRemoveGarland final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    engine::Ref<PlacementGarland> placementGarland;
};

} // namespace VidorudIvode
