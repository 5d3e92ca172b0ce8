#pragma once

#include "game/widgets/grid/InfiniteCell.h"

#include <deque>
#include <vector>

namespace engine {
class ScrollView;
}

namespace VidorudIvode {

/// A scrolling list of any length, shown by a fixed pool of cells: only entries in view have one.
/// Subclasses do the layout. To refill it: Clear, Add for each entry, SortItems.
class InfiniteScrollView : public engine::Component {
public:
    /// Builds the pool. Add, Remove, Clear and Refresh call it when needed.
    void Initialize();
    bool IsInitialized() const { return isInitialized; }

    void Add(InfiniteCellData data); // does not redraw
    void Remove(int index);
    void Clear(); // also scrolls to the top
    /// Renumbers the entries and refreshes.
    void SortItems();
    /// Recomputes the content height and reassigns all visible cells.
    virtual void Refresh() = 0;

    float Spacing() const { return spacing; }
    void SetSpacing(float value) { spacing = value; }
    /// Only for entries that have a cell now.
    void UpdateCellsSize(engine::Vec2 size);
    void PlayScaleInAnimation();

    const std::vector<InfiniteCellData>& DataList() const { return dataList; }
    /// The cells in view, in data order.
    template <class Cell = InfiniteCell>
    std::vector<Cell*> LiveCells() const
    {
        std::vector<Cell*> cells;
        for (const engine::Ref<InfiniteCell>& cell : cellList)
            if (Cell* live = cell ? cell->As<Cell>() : nullptr)
                cells.push_back(live);
        return cells;
    }
    engine::ScrollView& ScrollRect() const { return *scrollRect; }

    engine::Event<> OnRectTransformUpdate;
    engine::Event<InfiniteCell&> OnCellSelectedAction;
    engine::Event<> onRefresh;
    engine::Event<int> onSetupCell;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    /// Assigns and recycles cells for the current scroll position.
    virtual void OnValueChanged(engine::Vec2 normalizedPosition) = 0;

    /// The entry's cell, new from the pool if it has none; null while the pool is empty.
    InfiniteCell* SetupCell(size_t index, engine::Vec2 position);
    void RecycleCell(size_t index);
    void RecycleAllCells();

    float paddingTop = 0;
    float paddingBottom = 0;

private:
    void OnCellSelected(InfiniteCell& cell) { OnCellSelectedAction(cell); }

    int cellPoolSize = 20; // must cover all rows in view, plus one
    engine::Ref<InfiniteCell> cellPrefab;
    engine::Ref<engine::ScrollView> scrollRect;
    float spacing = 0;

    std::deque<engine::Ref<InfiniteCell>> cellPool;
    std::vector<InfiniteCellData> dataList;
    std::vector<engine::Ref<InfiniteCell>> cellList; // parallel to dataList
    bool isInitialized = false;
};

} // namespace VidorudIvode
