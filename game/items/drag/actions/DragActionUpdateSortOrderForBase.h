/*
 * Declares the depth ordering that rugs, wall items and ceiling lamps share, with one separate
 * list and one starting z for each kind. Items join their list when switched on and leave it when
 * switched off, and a drag start moves them to its end. The base class does the ordering, and the
 * subclasses supply the list and the z through two virtual methods.
 */
#pragma once

#include "engine/core/PerRun.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/drag/actions/DragActionBase.h"

#include <vector>

namespace engine {
class SortingGroup;
}

namespace VidorudIvode {

// The saved index of all three kinds, not just of wall items.
struct WallOrderData {
    int orderIndex = 0;
    void Fields(engine::FieldVisitor& f) { f("orderIndex", orderIndex); }
};

/// Keeps flat items of one kind in a depth list; the one dragged last lies on top. The item's
/// OrderController needs `overrideSortingOrder`, or a drop orders it by height again.
class DragActionUpdateSortOrderForBase : public DragActionBase, public SavableComponent<WallOrderData> {
public:
    int OrderIndex() const { return orderIndex; }
    void MoveToHighestSortingOrder();
    /// The index is clamped to the list.
    void InsertItemAtIndex(int index);
    void ResetDraggingSortingOrder() { OnDraggingStarted(); }

    WallOrderData State() const override;
    void Restore(const WallOrderData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    // Joining does not renumber: the item keeps its index, perhaps one equal to another member's,
    // until the next move or insertion.
    void SwitchedOn() override { GetList().emplace_back(this); }
    void SwitchedOff() override { LeaveList(); }

protected:
    using DepthList = std::vector<engine::Ref<DragActionUpdateSortOrderForBase>>;

    // Each instance of a kind must return the same list, or their indexes would not be comparable.
    virtual DepthList& GetList() const = 0;
    // The z at index 0; each further index adds zAxisIncrement once.
    virtual float GetInitialZValue() const = 0;

    void OnDraggingStarted() override { MoveToHighestSortingOrder(); }
    // The order given at the start of the drag stays after the drop.
    void OnDraggingStopped() override {}

private:
    void LeaveList();
    void UpdateItemsOrder();
    void ApplyNewOrder(int index);

    engine::Ref<engine::SortingGroup> sortingGroup;
    // Equals the position in the list only after a renumbering; a restored value may leave gaps.
    int orderIndex = 0;
};

class DragActionUpdateSortOrderForRug final : public DragActionUpdateSortOrderForBase {
protected:
    DepthList& GetList() const override { return *rugItems; }
    float GetInitialZValue() const override { return RUG_ITEM_Z_OFFSET; }

private:
    static constexpr float RUG_ITEM_Z_OFFSET = 0;
    // Static, so all rugs share it, and rug indexes run independently of those of the other kinds.
    static inline engine::PerRun<DepthList> rugItems;
};

class DragActionUpdateSortOrderForWall final : public DragActionUpdateSortOrderForBase {
public:
    /// The home editor does not lift it to the top when it is selected.
    bool ShouldDisableSortingOrderUpdateOnClick() const { return disableUpdateOnClick; }

    void Fields(engine::FieldVisitor& f) override;

protected:
    DepthList& GetList() const override { return *wallItems; }
    float GetInitialZValue() const override { return WALL_ITEM_Z_OFFSET; }

private:
    static constexpr float WALL_ITEM_Z_OFFSET = 0;
    static inline engine::PerRun<DepthList> wallItems;

    bool disableUpdateOnClick = false;
};

class DragActionUpdateSortOrderForCeilingLamps final : public DragActionUpdateSortOrderForBase {
protected:
    DepthList& GetList() const override { return *ceilingItems; }
    float GetInitialZValue() const override { return CEILING_ITEM_Z_OFFSET; }

private:
    // Index 0 lies at z -1 here, against 0 for rugs and wall items.
    static constexpr float CEILING_ITEM_Z_OFFSET = -1;
    static inline engine::PerRun<DepthList> ceilingItems;
};

} // namespace VidorudIvode
