#pragma once

#include "game/core/GridMap.h"
#include "game/items/actions/FlagActions.h"
#include "game/placement/placements/PlacementSnap.h"

#include <vector>

namespace VidorudIvode {

class PlacementLego;

/// A toy brick. Bricks that are stacked or joined at their sides form an assembly. Its root, the brick without
/// a parent, keeps a grid of the cells that the assembly covers: one for each stud, one row for each layer.
class LegoBrickController final : public FlagAction {
public:
    using Side = PlacementSnap::Side;

    struct Cell {
        int x = 0;
        int y = 0;
        bool operator==(const Cell&) const = default;
    };

    /// Null if the item is null or not a brick.
    static LegoBrickController* Of(const ItemBase* item);
    static bool IsBrickOnBrick(const ItemBase& item);

    // The assembly.
    LegoBrickController& GetRootBrick(int depth = 0);
    /// Both update the grids, groups and draw orders concerned. The child has already entered or left its container.
    void Attach(LegoBrickController& child);
    void Detach(LegoBrickController& child);

    // Studs and ports. An index is the offset from the brick's first column.
    int GetPlacementsCount() const { return static_cast<int>(placementSpots.size()); }
    engine::Object* FindClosestFemalePort(engine::Vec2 position) const;
    /// Of the port nearest to another brick's stud; -1 without ports.
    int PortIndexAt(const PlacementLego& stud) const;

    // Where a brick's first column lies, or would lie, in the root's grid.
    Cell GetRootRelativePosition() const;
    Cell GetRootRelativePositionFromPlacement(const PlacementLego& stud, int portIndex) const;
    Cell GetRootRelativeSidePlacementPosition(Side side, const LegoBrickController& placed) const;

    // The grid; ask the root. Cells outside it count as free.
    bool HasGrid() const { return gridMap.Width() > 0 && gridMap.Height() > 0; }
    bool AreCellsFree(Cell start, int count) const;
    bool CanGridBePlaced(const GridMap& grid) const;
    /// Whether the other brick, with all that it carries, fits when it begins at that cell.
    bool CanAssemblyBePlaced(const LegoBrickController& other, Cell start) const;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    static constexpr int MAX_SEARCH_DEPTH = 10;

    void UpdateGridMapFromRoot(int depth = 0);
    void UpdateSortingOrder();
    void UpdateGroups();
    float GroupSnappedBricks();
    bool IsBridged(Side side);
    std::vector<LegoBrickController*> GetBricksInOrder();
    std::vector<LegoBrickController*> SideChain(Side side) const; // nearest first

    std::vector<engine::Ref<PlacementLego>> placementSpots; // from left to right
    std::vector<engine::Ref<engine::Object>> femalePorts;   // the same
    std::vector<engine::Ref<PlacementSnap>> snapPlacements;
    GridMap gridMap;

    int rootBrickStartPos = 0;
    engine::Vec2 initialBoundsSize;
    engine::Vec2 initialBoundsOffset;
    engine::Ref<LegoBrickController> RootBrick; // the parent
};

} // namespace VidorudIvode
