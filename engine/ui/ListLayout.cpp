/*
 * Computes the sizes and places of children in a row, a column or a grid. ArrangeChildren sizes
 * the members first, aligns the block they form within the padded room, then steps through it from
 * the top left and places each one with Put. PreferredSize uses the same Total and adds the
 * padding, so the wanted size and the arranged block follow one rule.
 */
#include "engine/ui/ListLayout.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/UiRect.h"

#include <algorithm>
#include <cmath>

namespace engine {

void ListLayout::Fields(FieldVisitor& f)
{
    LayoutGroup::Fields(f);
    f("vertical", vertical);
    f("spacing", spacing);
    f("along", along);
    f("across", across);
}

Vec2 ListLayout::Total(const std::vector<Vec2>& sizes) const
{
    // Spacing lies only between members: three of them have two gaps. The empty case is separate
    // because size() - 1 would wrap around.
    float length = sizes.empty() ? 0 : spacing * static_cast<float>(sizes.size() - 1);
    float breadth = 0;
    for (const Vec2 size : sizes) {
        length += vertical ? size.y : size.x;
        breadth = std::max(breadth, vertical ? size.x : size.y);
    }
    return vertical ? Vec2{breadth, length} : Vec2{length, breadth};
}

Vec2 ListLayout::PreferredSize() const
{
    // Filling counts as the preferred size here, as there is no given room to fill.
    const MemberSize horizontally = vertical ? across : along, vertically = vertical ? along : across;
    std::vector<Vec2> sizes;
    for (const UiRect* member : Members()) {
        const Vec2 own = member->Size(), preferred = UiLayout::PreferredSize(*member);
        sizes.push_back({horizontally == MemberSize::Own ? own.x : preferred.x,
                         vertically == MemberSize::Own ? own.y : preferred.y});
    }
    return Total(sizes) + PaddingSize();
}

void ListLayout::SizeMembers(const std::vector<UiRect*>& members, Vec2 room) const
{
    const auto count = static_cast<float>(members.size());
    const auto size = [&](MemberSize how, bool isAlong, float own, float preferred, float space) {
        // Members share what the gaps leave: a room of 320 with spacing 10 and three members gives
        // (320 - 20) / 3 = 100 each. Across the list a member gets the whole space. The division
        // is reached only from the loop below, so count is at least 1.
        const float filling = isAlong ? (space - spacing * (count - 1)) / count : space;
        return how == MemberSize::Own ? own : how == MemberSize::Preferred ? preferred : filling;
    };
    for (UiRect* member : members) {
        // The width first: a text's height follows from it.
        const Vec2 own = member->Size();
        member->SetSize(
            {size(vertical ? across : along, !vertical, own.x, UiLayout::PreferredSize(*member).x, room.x), own.y});
        member->SetSize({member->Size().x,
                         size(vertical ? along : across, vertical, own.y, UiLayout::PreferredSize(*member).y, room.y)});
    }
}

void ListLayout::ArrangeChildren()
{
    const std::vector<UiRect*> members = Members();
    const Rect room = Room();
    SizeMembers(members, room.Size());
    std::vector<Vec2> sizes;
    for (const UiRect* member : members)
        sizes.push_back(member->Size());
    // Total must see the sizes after SizeMembers, or the block would be aligned by outdated ones.
    const Rect all = Aligned(Total(sizes), room);
    Vec2 next{all.min.x, all.max.y}; // top left
    for (size_t i = 0; i < members.size(); ++i) {
        const Vec2 size = sizes[i];
        if (vertical) {
            // y points up, so the step down comes before placing: `next.y` is then the member's
            // bottom edge. Across the list, each member is aligned within the block, not the room.
            next.y -= size.y;
            Put(*members[i], {{Aligned(size, all).min.x, next.y}, {Aligned(size, all).max.x, next.y + size.y}});
            next.y -= spacing;
        } else {
            Put(*members[i], {{next.x, Aligned(size, all).min.y}, {next.x + size.x, Aligned(size, all).max.y}});
            next.x += size.x + spacing;
        }
    }
}

void GridLayout::Fields(FieldVisitor& f)
{
    LayoutGroup::Fields(f);
    f("cellSize", cellSize);
    f("spacing", spacing);
    f("rows", rows);
}

int GridLayout::Columns(int members) const
{
    // Rounds up, so that the members need no more than `rows` rows: 7 members in 3 rows give (7 +
    // 2) / 3 = 3 columns.
    if (rows > 0)
        return std::max((members + rows - 1) / rows, 1);
    const float step = cellSize.x + spacing.x;
    // The last column needs no spacing after it, hence the extra spacing: a width of 320 with
    // cells of 100 and spacing 10 gives 330 / 110 = 3. The small addend keeps a rounding error
    // from losing a column that fits exactly.
    const int fitting = step > 0 ? static_cast<int>(std::floor((Room().Width() + spacing.x) / step + 1e-3f)) : 1;
    return std::clamp(fitting, 1, std::max(members, 1));
}

Vec2 GridLayout::Total(int members) const
{
    const int across = Columns(members);
    const Vec2 cells{static_cast<float>(across), static_cast<float>((members + across - 1) / across)};
    // Each cell brings one spacing and the last is taken off: 3 * 110 - 10 = 320. Without members
    // that would leave a stray size, so the result is zero.
    return members == 0 ? Vec2{} : cells * (cellSize + spacing) - spacing;
}

Vec2 GridLayout::PreferredSize() const { return Total(static_cast<int>(Members().size())) + PaddingSize(); }

void GridLayout::ArrangeChildren()
{
    const std::vector<UiRect*> members = Members();
    const int count = static_cast<int>(members.size()), across = Columns(count);
    const Rect all = Aligned(Total(count), Room());
    for (int i = 0; i < count; ++i) {
        const Vec2 cell{static_cast<float>(i % across), static_cast<float>(i / across)};
        const Vec2 step = cell * (cellSize + spacing);
        // Rows count downwards from the top edge, while the corner is a cell's bottom left, hence
        // the extra cell height.
        const Vec2 corner{all.min.x + step.x, all.max.y - step.y - cellSize.y};
        members[static_cast<size_t>(i)]->SetSize(cellSize);
        Put(*members[static_cast<size_t>(i)], {corner, corner + cellSize});
    }
}

} // namespace engine
