#pragma once

#include "engine/reflection/Enum.h"
#include "engine/ui/LayoutGroup.h"

namespace engine {

/// How a list sizes its children: keep their size, use
/// their preferred size, or fill the available space.
ENGINE_ENUM(MemberSize, Own = 0, Preferred = 1, Filling = 2)

/// Puts its children in a row, from the left, or in a column, from the top.
class ListLayout final : public LayoutGroup {
public:
    void Fields(FieldVisitor& f) override;
    void ArrangeChildren() override;
    Vec2 PreferredSize() const override;

private:
    Vec2 Total(const std::vector<Vec2>& sizes) const;
    void SizeMembers(const std::vector<UiRect*>& members, Vec2 room) const;

    bool vertical = false;
    float spacing = 0;
    MemberSize along = MemberSize::Own;
    MemberSize across = MemberSize::Own;
};

/// Puts its children in rows of equal cells, from the top left.
class GridLayout final : public LayoutGroup {
public:
    void Fields(FieldVisitor& f) override;
    void ArrangeChildren() override;
    Vec2 PreferredSize() const override;

private:
    int Columns(int members) const;
    Vec2 Total(int members) const;

    Vec2 cellSize{100, 100};
    Vec2 spacing;
    int rows = 0; // 0: as many columns as fit. A fixed count is for grids that scroll sideways
};

} // namespace engine
