/*
 * Gives layouts their children, the room for them and a way to place them, and fits a rectangle to
 * its content. A derived layout takes its children from Members, aligns a box within Room and
 * moves each child with Put. Room and FitSelf need a UiRect on the same object.
 */
#include "engine/ui/LayoutGroup.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/UiRect.h"

namespace engine {

void LayoutGroup::Fields(FieldVisitor& f)
{
    f("padding", padding);
    f("alignment", alignment);
}

std::vector<UiRect*> LayoutGroup::Members() const
{
    std::vector<UiRect*> members;
    for (const Object* child : GetObject().Children()) {
        auto* rect = child->Get<UiRect>();
        if (rect && child->IsActiveItself())
            members.push_back(rect);
    }
    return members;
}

Rect LayoutGroup::Room() const
{
    const Rect& own = Get<UiRect>()->Local();
    return {own.min + padding.min, own.max - padding.max};
}

Rect LayoutGroup::Aligned(Vec2 size, const Rect& room) const
{
    // Alignment shares out the spare room: a box of 100 in a room of 300 at 0.5 starts 100 from
    // the left.
    const Vec2 corner = room.min + (room.Size() - size) * alignment;
    return {corner, corner + size};
}

void LayoutGroup::Put(UiRect& member, const Rect& box)
{
    Transform& transform = member.GetTransform();
    const Vec3 at = transform.LocalPosition();
    // The position is that of the pivot: a box from 20 to 120 with pivot 0.5 gives 70.
    const Vec2 wanted = box.min + box.Size() * member.Pivot();
    if (at.XY() != wanted) // a redundant move would mark the layout dirty for ever
        transform.SetLocalPosition({wanted, at.z});
}

void ContentFit::Fields(FieldVisitor& f)
{
    f("horizontal", horizontal);
    f("vertical", vertical);
}

void ContentFit::FitSelf()
{
    UiRect& rect = *Get<UiRect>();
    if (horizontal)
        rect.SetSize({UiLayout::PreferredSize(rect).x, rect.Size().y});
    if (vertical) // a text's height follows from its width
        rect.SetSize({rect.Size().x, UiLayout::PreferredSize(rect).y});
}

} // namespace engine
