#include "engine/render/SortingGroup.h"

#include "engine/reflection/Fields.h"
#include "engine/render/DrawList.h"

namespace engine {

void SortingGroup::Fields(FieldVisitor& f)
{
    place.Fields(f);
    f("sortAtRoot", atRoot);
}

void SortingGroup::SetSortingLayer(int layer)
{
    place.SetLayer(layer);
    Moved();
}

void SortingGroup::SetOrder(int order)
{
    place.SetOrder(order);
    Moved();
}

void SortingGroup::SetSortAtRoot(bool on)
{
    atRoot = on;
    TreeChanged();
}

const SortingGroup* SortingGroup::Outermost(const Object& object)
{
    const SortingGroup* outermost = nullptr;
    for (const Object* at = &object; at && !(outermost && outermost->SortsAtRoot()); at = at->Parent())
        if (const auto* group = at->Get<SortingGroup>(); group && group->IsOn())
            outermost = group;
    return outermost;
}

void SortingGroup::SwitchedOn()
{
    place.FindLayer();
    node = DrawList::Known().Order().Add(*this);
    for (Renderer* renderer : GetAllInChildren<Renderer>())
        if (renderer->IsOn())
            renderer->TreeChanged();
    for (SortingGroup* group : GetAllInChildren<SortingGroup>())
        group->TreeChanged();
}

void SortingGroup::SwitchedOff()
{
    DrawList::Known().Order().Remove(node);
    node = -1;
}

void SortingGroup::Moved()
{
    if (node >= 0)
        DrawList::Known().Order().Touch(node);
}

void SortingGroup::TreeChanged()
{
    if (node >= 0)
        DrawList::Known().Order().Regroup(node);
}

} // namespace engine
