#include "engine/render/SortingGroup.h"

#include "engine/reflection/Fields.h"
#include "engine/render/DrawList.h"

#include <algorithm>
#include <tuple>
#include <vector>

namespace engine {

namespace {

/// From the scene's level down to the object.
std::vector<const SortingGroup*> GroupsOf(const Object& object)
{
    std::vector<const SortingGroup*> groups;
    for (const Object* at = &object; at && (groups.empty() || !groups.back()->SortsAtRoot()); at = at->Parent())
        if (const auto* group = at->Get<SortingGroup>(); group && group->IsOn())
            groups.push_back(group);
    std::ranges::reverse(groups);
    return groups;
}

template <class Sorted>
auto PlaceInOrder(const Sorted& thing)
{
    return std::tuple(thing.SortingLayer(), thing.Order(), -thing.GetTransform().Position().z);
}

} // namespace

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

bool SortingGroup::IsInFront(const Renderer& renderer, const Object& place)
{
    const auto own = GroupsOf(renderer.GetObject()), others = GroupsOf(place);
    const auto [mine, other] = std::ranges::mismatch(own, others);
    if (other == others.end())
        return false;
    const auto first = mine == own.end() ? PlaceInOrder(renderer) : PlaceInOrder(**mine),
               second = PlaceInOrder(**other);
    const Object& object = mine == own.end() ? renderer.GetObject() : (*mine)->GetObject();
    return first != second ? first > second : (*other)->GetObject().ComesBefore(object);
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
