#pragma once

#include "game/widgets/grid/InfiniteScrollView.h"

namespace VidorudIvode {

/// Lays a recycling list out in rows from the top. The content must be anchored and pivoted at its top.
class VerticalGridInfiniteScrollView final : public InfiniteScrollView {
public:
    int ColumnCount() const { return columnCount; }
    void SetColumnCount(int count) { columnCount = count; }

    void Refresh() override;

    /// Scrolls to that distance from the top.
    void SetViewportPosition(float y);
    /// Brings the row of the 1-based entry number to the top. Ignores numbers that the list does not have.
    void ScrollToItemNumber(int number);

    void Fields(engine::FieldVisitor& f) override;

protected:
    void OnValueChanged(engine::Vec2 normalizedPosition) override;

private:
    /// Calls visit(index, position) for every entry, and returns the bottom of the last row with its spacing.
    template <class Visit>
    float ForEachEntry(Visit visit) const;

    void DoRefresh();
    engine::Routine RefreshAtEndOfFrame();
    engine::Routine RestoreElasticEnds();

    int columnCount = 1;
};

} // namespace VidorudIvode
