#pragma once

#include "game/placement/placements/PlacementSpecificSpot.h"

namespace engine {
class SpriteRenderer;
}

namespace VidorudIvode {

class ActionPackingPaperProvide;
class PackingPaperDataSO;

/// Holds the roll that gifts are wrapped in. Fingers cannot take it: only a new roll pushes it out.
class PlacementPackingPaperRack final : public PlacementSpecificSpot {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;

    /// A new sheet from the roll; null when the rack is empty.
    engine::Object* GetPackingPaperGO() const;
    /// The roll's paper, or the default one.
    PackingPaperDataSO* GetPackingPaperData() const;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    const ActionPackingPaperProvide* FirstRoll() const;
    void OnRollPlaced(ItemBase& item);
    void UpdateFrontVisual();

    engine::Ref<engine::SpriteRenderer> frontVisual; // drawn in front of a roll
    engine::Ref<PackingPaperDataSO> defaultPaperData;
};

} // namespace VidorudIvode
