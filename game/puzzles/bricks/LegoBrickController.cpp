/*
 * Links toy bricks into assemblies and keeps, on the root, a grid of the cells they cover.
 * RootBrick points to the direct parent, so a brick finds the root by climbing and its own cell by
 * adding offsets on the way. The containers hold the other half of that state: walks go down
 * through them, and a cell is derived from which container holds the brick. Attach and Detach
 * therefore change the parent link first and then rebuild the grid and groups, which the placement
 * checks only read.
 */
#include "game/puzzles/bricks/LegoBrickController.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/puzzles/bricks/PlacementLego.h"

#include <algorithm>
#include <deque>
#include <ranges>

using engine::Ref;

namespace VidorudIvode {

namespace {

/// Where a root begins in its own grid, which must therefore be 20 cells wide.
constexpr int kRootColumn = 10;

template <class T>
int IndexIn(const std::vector<Ref<T>>& list, const T* wanted)
{
    return engine::IndexOf(list, wanted, &Ref<T>::Get);
}

} // namespace

LegoBrickController* LegoBrickController::Of(const ItemBase* item)
{
    return item ? item->GetActionOfType<LegoBrickController>() : nullptr;
}

bool LegoBrickController::IsBrickOnBrick(const ItemBase& item)
{
    const ItemsContainer* container = item.GetParentContainer();
    return container && Of(&item) && Of(container->SelfItem());
}

void LegoBrickController::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("placementSpots", placementSpots);
    f("femalePorts", femalePorts);
    f("snapPlacements", snapPlacements);
    f("gridMap", gridMap);
    f.Shown("RootBrick", RootBrick);
}

/// Restored neighbours arrive through the same events, before anything starts.
void LegoBrickController::Created()
{
    FlagAction::Created();
    for (const Ref<PlacementSnap>& snap : snapPlacements) {
        snap->GetItemsContainer()->OnItemPlacementStart.Add(this, [this](ItemBase& item, bool) {
            if (LegoBrickController* neighbour = Of(&item))
                Attach(*neighbour);
        });
        snap->GetItemsContainer()->OnItemRemoved.Add(this, [this](ItemBase& item) {
            if (LegoBrickController* neighbour = Of(&item))
                Detach(*neighbour);
        });
    }
    const engine::BoxCollider& box = selfItem->GetBoundsCollider()->GetBoxCollider();
    initialBoundsSize = box.Size();
    initialBoundsOffset = box.Offset();
    // Must precede the grid update, which draws the root's studs from this column. A grid 20 cells
    // wide gives 10, the column that CanAssemblyBePlaced counts from.
    rootBrickStartPos = gridMap.Width() / 2;
    UpdateGridMapFromRoot();
}

// The assembly

LegoBrickController& LegoBrickController::GetRootBrick(int depth)
{
    // Ten parents are followed. Beyond that the brick reached stands in as the root, which also
    // ends the climb should the links form a loop.
    if (depth > MAX_SEARCH_DEPTH) {
        engine::LogError("Max search depth exceeded when finding root brick for: {}", selfItem->Name());
        return *this;
    }
    return RootBrick ? RootBrick->GetRootBrick(depth + 1) : *this;
}

void LegoBrickController::Attach(LegoBrickController& child)
{
    // Set before the grid is rebuilt, since GetRootRelativePosition takes a brick without a parent
    // for a root and would put the child at the start column of row 0.
    child.RootBrick = this;
    UpdateGridMapFromRoot();
    GetRootBrick().UpdateSortingOrder();
    GetRootBrick().UpdateGroups();
}

void LegoBrickController::Detach(LegoBrickController& child)
{
    // From here on the child is the root of whatever it still carries, so both halves need a new
    // grid and new groups.
    child.RootBrick = nullptr;
    UpdateGridMapFromRoot();
    child.UpdateGridMapFromRoot();
    GetRootBrick().UpdateGroups();
    child.UpdateGroups();
}

void LegoBrickController::UpdateGridMapFromRoot(int depth)
{
    if (depth > MAX_SEARCH_DEPTH)
        return;
    if (RootBrick)
        return RootBrick->UpdateGridMapFromRoot(depth + 1);
    // Cells are only switched on below, so the fresh grid is what clears those of a brick that has
    // left.
    gridMap.CreateGrid();
    for (const LegoBrickController* brick : GetBricksInOrder()) {
        const Cell start = brick->GetRootRelativePosition();
        // A brick of 4 studs that starts at {11, 1} takes cells 11 to 14 of row 1.
        for (int offset = 0; offset < brick->GetPlacementsCount(); ++offset)
            gridMap.SetCellState(start.x + offset, start.y, true);
    }
}

/// Each layer covers the studs of the one below.
void LegoBrickController::UpdateSortingOrder()
{
    int order = 0;
    for (const LegoBrickController* brick : GetBricksInOrder()) {
        ++order;
        for (const Ref<engine::SpriteRenderer>& renderer : brick->selfItem->GetItemSpriteRenderers()->SpriteRenderers())
            if (renderer)
                renderer->SetOrder(order);
    }
}

std::vector<LegoBrickController*> LegoBrickController::SideChain(Side side) const
{
    std::vector<LegoBrickController*> chain;
    for (const LegoBrickController* last = this;;) {
        const auto snap = std::ranges::find(last->snapPlacements, side, [](const auto& end) { return end->GetSide(); });
        LegoBrickController* next = snap == last->snapPlacements.end() ? nullptr : Of((*snap)->GetSnappedItem());
        // A neighbour that is the last brick's own parent ends the chain, so the walk does not
        // turn back.
        if (!next || last->RootBrick == next)
            return chain;
        chain.push_back(next);
        last = next;
    }
}

/// This brick's row from left to right, then layer by layer what is stacked on it.
std::vector<LegoBrickController*> LegoBrickController::GetBricksInOrder()
{
    std::deque<std::pair<LegoBrickController*, int>> queue{{this, 0}}; // with their depths
    // The chain is nearest first, so pushing each brick to the front leaves the farthest one
    // leftmost.
    for (LegoBrickController* brick : SideChain(Side::Left))
        queue.emplace_front(brick, 0);
    for (LegoBrickController* brick : SideChain(Side::Right))
        queue.emplace_back(brick, 0);

    std::vector<LegoBrickController*> bricks;
    for (; !queue.empty(); queue.pop_front()) {
        const auto [brick, depth] = queue.front();
        // Depths never fall along the queue, so whatever is left lies at least as deep and can be
        // dropped too. Those bricks then get no cells and no draw order.
        if (depth > MAX_SEARCH_DEPTH) {
            engine::LogWarning("Max BFS depth exceeded, stopping search.");
            break;
        }
        bricks.push_back(brick);
        for (const Ref<PlacementLego>& stud : brick->placementSpots)
            for (const Ref<ItemBase>& item : stud->GetItemsContainer()->GetItems())
                if (LegoBrickController* stacked = Of(item.Get()))
                    queue.emplace_back(stacked, depth + 1);
    }
    return bricks;
}

// Groups

/// Call on a root. Neighbours that the layer above holds together are picked up as one.
void LegoBrickController::UpdateGroups()
{
    // While it was grouped, a neighbour may have disabled this box. A root has no parent left to
    // switch it on again.
    if (BoundsCollider* bounds = selfItem->GetBoundsCollider())
        bounds->GetBoxCollider().SetEnabled(true);
    for (LegoBrickController* brick : GetBricksInOrder())
        brick->GroupSnappedBricks();
}

/// Widens this brick's bounds over its grouped neighbours and disables theirs. Returns the new width.
float LegoBrickController::GroupSnappedBricks()
{
    BoundsCollider* bounds = selfItem->GetBoundsCollider();
    if (!bounds)
        return 0;
    // Starting from the original box keeps repeated calls from adding up.
    engine::Vec2 size = initialBoundsSize, offset = initialBoundsOffset;
    for (const Ref<PlacementSnap>& snap : snapPlacements) {
        LegoBrickController* neighbour = Of(snap->GetSnappedItem());
        if (!neighbour)
            continue;
        // Called before the bridge test, so the width already includes what the neighbour has
        // grouped itself.
        const float width = neighbour->GroupSnappedBricks();
        const bool isGrouped = IsBridged(snap->GetSide());
        neighbour->selfItem->GetBoundsCollider()->GetBoxCollider().SetEnabled(!isGrouped);
        if (isGrouped) {
            size.x += width;
            // Moving the centre by half the added width keeps the opposite edge in place. A box of
            // width 2 at offset 0 spans -1 to 1; with 2 more on the right it has width 4 at offset
            // 1 and spans -1 to 3.
            offset.x += (snap->GetSide() == Side::Right ? width : -width) / 2;
        }
    }
    bounds->SetBox(size, offset);
    return size.x;
}

/// True if the cells above both sides of that end are taken.
bool LegoBrickController::IsBridged(Side side)
{
    const Cell own = GetRootRelativePosition();
    // The seam is the first column to the right of the joint. For a brick at column 10 with 4
    // studs it is 14 on the right, so cells 13 and 14 of the next row must be taken; on the left
    // it is 10, with cells 9 and 10.
    const int seam = side == Side::Right ? own.x + GetPlacementsCount() : own.x;
    const LegoBrickController& root = GetRootBrick();
    return !root.AreCellsFree({seam - 1, own.y + 1}, 1) && !root.AreCellsFree({seam, own.y + 1}, 1);
}

// Positions

engine::Object* LegoBrickController::FindClosestFemalePort(engine::Vec2 position) const
{
    const auto closest = std::ranges::min_element(femalePorts, {}, [position](const Ref<engine::Object>& port) {
        return Distance(port->GetTransform().Position().XY(), position);
    });
    return closest == femalePorts.end() ? nullptr : closest->Get();
}

int LegoBrickController::PortIndexAt(const PlacementLego& stud) const
{
    // Depends on where both bricks are at this moment, so the answer for a dragged brick changes
    // as it moves.
    return IndexIn<engine::Object>(femalePorts, FindClosestFemalePort(stud.GetTransform().Position().XY()));
}

LegoBrickController::Cell LegoBrickController::GetRootRelativePosition() const
{
    if (!RootBrick)
        return {rootBrickStartPos, 0};
    // Membership in the parent's containers decides, hence a brick must have entered one before
    // its cell is asked for.
    for (const Ref<PlacementSnap>& snap : RootBrick->snapPlacements)
        if (snap->GetItemsContainer()->ContainsItem(*selfItem))
            return RootBrick->GetRootRelativeSidePlacementPosition(snap->GetSide(), *this);
    for (const Ref<PlacementLego>& stud : RootBrick->placementSpots)
        if (stud->GetItemsContainer()->ContainsItem(*selfItem))
            return RootBrick->GetRootRelativePositionFromPlacement(*stud, PortIndexAt(*stud));
    engine::LogWarning("Could not find placement for brick: {}", selfItem->Name());
    return {};
}

LegoBrickController::Cell LegoBrickController::GetRootRelativePositionFromPlacement(const PlacementLego& stud,
                                                                                    int portIndex) const
{
    const Cell own = GetRootRelativePosition();
    // If the parent starts at {10, 0}, a brick whose port 1 sits on stud 2 starts at 10 + 2 - 1 =
    // 11, in row 1.
    return {own.x + IndexIn(placementSpots, &stud) - portIndex, own.y + 1};
}

LegoBrickController::Cell
LegoBrickController::GetRootRelativeSidePlacementPosition(Side side, const LegoBrickController& placed) const
{
    const Cell own = GetRootRelativePosition();
    // Beside a brick at column 10 with 4 studs, one with 2 studs starts at 14 on the right or at 8
    // on the left.
    return {side == Side::Right ? own.x + GetPlacementsCount() : own.x - placed.GetPlacementsCount(), own.y};
}

// The grid

bool LegoBrickController::AreCellsFree(Cell start, int count) const
{
    return gridMap.IsPositionFree({static_cast<float>(start.x), static_cast<float>(start.y)}, count);
}

bool LegoBrickController::CanGridBePlaced(const GridMap& grid) const
{
    // A grid without cells is refused, not taken as fitting anywhere. PlacementLego tests bricks
    // without a grid by their stud count instead.
    if (!grid.HasCells())
        return false;
    for (int y = 0; y < grid.Height(); ++y)
        for (int x = 0; x < grid.Width(); ++x)
            if (grid.IsCellBlocked(x, y) && gridMap.IsCellBlocked(x, y))
                return false;
    return true;
}

bool LegoBrickController::CanAssemblyBePlaced(const LegoBrickController& other, Cell start) const
{
    // Shifts a copy, so the other brick keeps its own grid. To begin at {12, 1} its cells move by
    // 12 - 10 = 2 columns and 1 row.
    GridMap shifted = other.gridMap;
    shifted.ShiftGridBy(start.x - kRootColumn, start.y);
    return CanGridBePlaced(shifted);
}

} // namespace VidorudIvode
