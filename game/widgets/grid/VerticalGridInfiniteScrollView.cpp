/*
 * Works out which entries of the grid are in view and gives cells to those. ForEachEntry supplies
 * the positions: DoRefresh uses it to measure the content, and OnValueChanged to recycle and
 * assign cells. Refresh and ScrollToItemNumber both lead to DoRefresh, but Refresh may put it off
 * until the end of the frame.
 */
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiRect.h"

#include <algorithm>
#include <cmath>

using engine::Vec2;

namespace VidorudIvode {

void VerticalGridInfiniteScrollView::Fields(engine::FieldVisitor& f)
{
    InfiniteScrollView::Fields(f);
    f("columnCount", columnCount);
}

template <class Visit>
float VerticalGridInfiniteScrollView::ForEachEntry(Visit visit) const
{
    const std::vector<InfiniteCellData>& entries = DataList();
    // At least 1, since a step of 0 would never leave the loop below.
    const auto columns = static_cast<size_t>(std::max(columnCount, 1));
    float top = paddingTop;
    for (size_t first = 0; first < entries.size(); first += columns) {
        for (size_t i = first; i < std::min(first + columns, entries.size()); ++i)
            visit(i, Vec2{static_cast<float>(i - first) * (entries[i].cellSize.x + Spacing()), -top});
        // The first entry sets the height of its row. With paddingTop 10, spacing 5, three columns
        // and seven entries 100 high, the rows start at 10, 115 and 220, and 325 is returned.
        top += entries[first].cellSize.y + Spacing();
    }
    return top;
}

void VerticalGridInfiniteScrollView::OnValueChanged(Vec2)
{
    const float viewTop = ScrollRect().Content()->Position().y;
    const float viewBottom = viewTop + ScrollRect().Window()->Size().y;
    const auto isInView = [&](size_t index, Vec2 position) {
        return -position.y <= viewBottom && -position.y + DataList()[index].cellSize.y >= viewTop;
    };
    // This pass comes first, so that cells leaving the view are back in the pool before an entry
    // asks for one.
    ForEachEntry([&](size_t index, Vec2 position) {
        if (!isInView(index, position))
            RecycleCell(index);
    });
    ForEachEntry([&](size_t index, Vec2 position) {
        if (InfiniteCell* cell = isInView(index, position) ? SetupCell(index, position) : nullptr) {
            engine::Object& object = cell->GetObject(); // later entries are drawn on top
            object.SetSiblingIndex(static_cast<int>(object.Parent()->Children().size()) - 1);
        }
    });
}

void VerticalGridInfiniteScrollView::Refresh()
{
    Initialize();
    if (ScrollRect().Window()->Size().y != 0)
        DoRefresh();
    else // not laid out yet
        StartRoutine(RefreshAtEndOfFrame());
}

engine::Routine VerticalGridInfiniteScrollView::RefreshAtEndOfFrame()
{
    co_await engine::EndOfFrame();
    DoRefresh();
}

void VerticalGridInfiniteScrollView::DoRefresh()
{
    const float height = ForEachEntry([](size_t, Vec2) {}) + paddingBottom;
    // SetupCell does not touch entries that have a cell, so all are released to get fresh data and
    // positions.
    RecycleAllCells();
    engine::UiRect& content = *ScrollRect().Content();
    content.SetSize({content.Size().x, height});
    OnValueChanged(ScrollRect().NormalizedPosition());
    onRefresh();
}

void VerticalGridInfiniteScrollView::SetViewportPosition(float y)
{
    ScrollRect().Content()->SetPosition({0, std::abs(y)});
}

void VerticalGridInfiniteScrollView::ScrollToItemNumber(int number)
{
    if (number < 1 || number > std::ssize(DataList()))
        return;
    const int row = (number - 1) / std::max(columnCount, 1);
    ScrollRect().SetEnds(engine::ScrollEnds::Clamped); // the jump must not bounce
    // Entry 7 in three columns is in row 2, counted from 0; with cells 100 high and spacing 5 the
    // content moves to 210. The first entry's height stands for every row.
    SetViewportPosition((DataList().front().cellSize.y + Spacing()) * static_cast<float>(row));
    DoRefresh();
    StartRoutine(RestoreElasticEnds());
}

engine::Routine VerticalGridInfiniteScrollView::RestoreElasticEnds()
{
    co_await engine::EndOfFrame();
    ScrollRect().SetEnds(engine::ScrollEnds::Elastic);
}

} // namespace VidorudIvode
