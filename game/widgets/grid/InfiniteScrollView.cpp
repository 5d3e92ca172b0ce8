/*
 * Moves a fixed set of cells between a pool and the entries that need one. dataList and cellList
 * are kept at the same length, and a null in cellList means that the entry has no cell. A subclass
 * decides what is in view and calls SetupCell and RecycleCell. Add leaves the drawing to a later
 * Refresh.
 */
#include "game/widgets/grid/InfiniteScrollView.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiRect.h"

#include <utility>

namespace VidorudIvode {

void InfiniteScrollView::Fields(engine::FieldVisitor& f)
{
    f("PaddingTop", paddingTop);
    f("PaddingBottom", paddingBottom);
    f("CellPoolSize", cellPoolSize);
    f("cellPrefab", cellPrefab);
    f("ScrollRect", scrollRect);
    f("Spacing", spacing);
    f("OnRectTransformUpdate", OnRectTransformUpdate);
    f("OnCellSelectedAction", OnCellSelectedAction);
    f("onRefresh", onRefresh);
    f("onSetupCell", onSetupCell);
}

void InfiniteScrollView::Validate()
{
    if (!scrollRect)
        scrollRect = Get<engine::ScrollView>();
}

void InfiniteScrollView::Created()
{
    if (auto* rect = Get<engine::UiRect>(); rect && scrollRect)
        rect->OnResized.Add(this, [this] { OnRectTransformUpdate(); });
}

void InfiniteScrollView::Initialize()
{
    // The flag is set on the first call, so later calls from Add, Remove and Clear neither build a
    // second pool nor subscribe twice.
    if (std::exchange(isInitialized, true))
        return;
    scrollRect->OnScrolled.Add(this, &InfiniteScrollView::OnValueChanged);
    for (int i = 0; i < cellPoolSize; ++i) {
        InfiniteCell& cell = engine::Copy(*cellPrefab, &scrollRect->Content()->GetObject());
        cell.GetObject().SetActive(false);
        cell.OnSelectedAction.Add(this, &InfiniteScrollView::OnCellSelected);
        cellPool.emplace_back(cell);
    }
}

void InfiniteScrollView::Add(InfiniteCellData data)
{
    Initialize();
    data.index = static_cast<int>(dataList.size());
    dataList.push_back(data);
    cellList.emplace_back();
}

void InfiniteScrollView::Remove(int index)
{
    Initialize();
    if (index < 0 || index >= std::ssize(dataList))
        return;
    // The cell goes back to the pool first: once its slot is erased, nothing here would lead to
    // it. Later entries keep their old index until SortItems renumbers them.
    RecycleCell(static_cast<size_t>(index));
    dataList.erase(dataList.begin() + index);
    cellList.erase(cellList.begin() + index);
    Refresh();
}

void InfiniteScrollView::Clear()
{
    Initialize();
    scrollRect->SetVelocity({});
    scrollRect->Content()->SetPosition({});
    RecycleAllCells();
    dataList.clear();
    cellList.clear();
    Refresh();
}

void InfiniteScrollView::SortItems()
{
    for (int index = 0; InfiniteCellData & data : dataList)
        data.index = index++;
    Refresh();
}

void InfiniteScrollView::UpdateCellsSize(engine::Vec2 size)
{
    for (size_t i = 0; i < cellList.size(); ++i)
        if (cellList[i]) {
            // Stored in the entry too, because a cell is given the entry's data whenever it is
            // assigned again.
            dataList[i].cellSize = size;
            cellList[i]->SetCellSize(size);
        }
}

void InfiniteScrollView::PlayScaleInAnimation()
{
    for (InfiniteCell* cell : LiveCells())
        cell->PlayScaleInAnimation();
}

InfiniteCell* InfiniteScrollView::SetupCell(size_t index, engine::Vec2 position)
{
    // An entry that already has a cell gets it back untouched, with neither data nor position
    // renewed; a full reassignment therefore needs RecycleAllCells first.
    if (cellList[index] || cellPool.empty())
        return cellList[index].Get();
    InfiniteCell& cell = *cellPool.front();
    cellPool.pop_front();
    cell.GetObject().SetActive(true);
    cell.SetCellData(dataList[index]);
    cell.RectTransform().SetPosition(position);
    cellList[index] = cell;
    // Raised once the slot is filled, so that a handler can find the cell through LiveCells.
    onSetupCell(static_cast<int>(index));
    return &cell;
}

void InfiniteScrollView::RecycleCell(size_t index)
{
    if (const engine::Ref<InfiniteCell> cell = std::exchange(cellList[index], nullptr)) {
        cell->GetObject().SetActive(false);
        cellPool.push_back(cell);
    }
}

void InfiniteScrollView::RecycleAllCells()
{
    for (size_t i = 0; i < cellList.size(); ++i)
        RecycleCell(i);
}

} // namespace VidorudIvode
