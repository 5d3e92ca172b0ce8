/*
 * Keeps a tree whose inner nodes are sorting groups and whose leaves carry the caller's items.
 * Touch, Regroup and Remove only queue work. Repair then computes new keys, moves the nodes whose
 * key or group may differ, merges them into their groups and flattens each root into the list that
 * InOrder returns. Nodes refer to each other by index, since the vector may move them as it grows.
 */
#include "engine/render/DrawOrder.h"

#include "engine/render/SortingGroup.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

/// Packs layer, order and depth into one sort key; the lowest is drawn first. Depth is quantised so that steps of
/// 0.0001 count but rounding errors do not.
uint64_t KeyOf(const SortingPlace& place, float z)
{
    // A step is 0.00002 units, so 0.0001 makes five. The sign is turned so that a larger z gives a
    // lower key and is drawn earlier. Depth is clamped beyond about 42949 units, and NaN counts as
    // 0 because it could not be converted.
    constexpr double steps = 50'000;
    const double in = std::isnan(z) ? 0 : std::round(-z * steps);
    const auto depth = static_cast<int32_t>(std::clamp(in, double(INT32_MIN), double(INT32_MAX)));
    // Shifts signed values to start at zero so that they compare correctly as unsigned bits: order
    // -1 becomes 32767 and order 0 becomes 32768. An order outside 16 bits would spill into the
    // layer.
    const auto fromZero = [](int64_t value, int64_t lowest) { return static_cast<uint64_t>(value - lowest); };
    return static_cast<uint64_t>(place.Layer()) << 48 | fromZero(place.Order(), INT16_MIN) << 32 |
           fromZero(depth, INT32_MIN);
}

// Breaks ties between equal keys: component order within one object, otherwise the order of the
// objects.
bool ComesBefore(const Component& a, const Component& b)
{
    const auto& siblings = a.GetObject().Components();
    if (&a.GetObject() == &b.GetObject())
        return std::ranges::find(siblings, &a) < std::ranges::find(siblings, &b);
    return a.GetObject().ComesBefore(b.GetObject());
}

} // namespace

// The index of each root node equals its enum value, which lets FindGroup return a Root as a node.
DrawOrder::DrawOrder()
{
    for (const Root root : {World, Screen, Masks})
        nodes.emplace_back().root = root;
}

int DrawOrder::NewNode(const Component& thing, const SortingPlace& place, Root root, int item)
{
    if (free.empty()) {
        free.push_back(static_cast<int>(nodes.size()));
        nodes.emplace_back();
    }
    const int node = free.back();
    free.pop_back();
    At(node) = {.thing = &thing, .place = &place, .root = root, .item = item};
    Regroup(node);
    return node;
}

int DrawOrder::Add(const Component& thing, const SortingPlace& place, Root root, int item)
{
    return NewNode(thing, place, root, item);
}

int DrawOrder::Add(SortingGroup& group) { return NewNode(group, group.place, World, -1); }

// The members look for another group at the next Repair. The node itself is not free until then,
// because its parent's list still names it.
void DrawOrder::Remove(int node)
{
    for (const Member& member : At(node).members)
        if (At(member.node).thing)
            Regroup(member.node);
    At(node).thing = nullptr;
    Misplace(node);
}

void DrawOrder::Touch(int node)
{
    if (!std::exchange(At(node).isTouched, true))
        touched.push_back(node);
}

void DrawOrder::Regroup(int node)
{
    At(node).mayRegroup = true;
    Touch(node);
}

int DrawOrder::FindGroup(const Node& node) const
{
    if (node.root != World)
        return node.root;
    const Object* at = &node.thing->GetObject();
    // A group starts its search at the parent object, or it would find itself. A renderer starts
    // at its own object, so a group there includes it.
    if (node.item < 0) {
        if (static_cast<const SortingGroup*>(node.thing)->SortsAtRoot())
            return World;
        at = at->Parent();
    }
    for (; at; at = at->Parent())
        if (const auto* group = at->Get<SortingGroup>(); group && group->node >= 0)
            return group->node;
    return World;
}

void DrawOrder::Misplace(int node)
{
    if (std::exchange(At(node).isMisplaced, true))
        return;
    misplaced.push_back(node);
    if (At(node).group >= 0)
        Expect(At(node).group);
}

void DrawOrder::Expect(int group)
{
    if (!std::exchange(At(group).waits, true))
        groups.push_back(group);
}

bool DrawOrder::Repair()
{
    for (const int index : touched) {
        Node& node = At(index);
        node.isTouched = false;
        if (!node.thing)
            continue;
        const uint64_t key = KeyOf(*node.place, node.thing->GetTransform().Position().z);
        const bool mayRegroup = std::exchange(node.mayRegroup, false);
        if (key == node.key && !mayRegroup)
            continue;
        // Must come before the group is replaced: it queues the old parent, which has to drop its
        // stale entry. Expect below queues the new one.
        Misplace(index);
        node.key = key;
        if (mayRegroup)
            node.group = FindGroup(node);
        At(node.group).newcomers.push_back({key, index});
        Expect(node.group);
    }
    touched.clear();
    if (misplaced.empty())
        return false;

    for (const int group : groups)
        TakeInNewcomers(At(group));
    groups.clear();
    // The flags could not be cleared earlier, as TakeInNewcomers uses them to find stale entries.
    // By now no list names the removed nodes, so their indices can be reused.
    for (const int node : misplaced) {
        At(node).isMisplaced = false;
        if (!At(node).thing)
            free.push_back(node);
    }
    misplaced.clear();
    for (const Root root : {World, Screen, Masks}) {
        sorted[root].clear();
        Flatten(At(root), sorted[root]);
    }
    return true;
}

void DrawOrder::TakeInNewcomers(Node& group)
{
    const auto before = [this](const Member& a, const Member& b) {
        return a.key != b.key ? a.key < b.key : ComesBefore(*At(a.node).thing, *At(b.node).thing);
    };
    // Stale entries go first: the comparison needs the thing of each node, which is null once
    // removed.
    std::erase_if(group.members, [this](const Member& member) { return At(member.node).isMisplaced; });
    std::ranges::sort(group.newcomers, before);

    std::vector<Member> all;
    all.reserve(group.members.size() + group.newcomers.size());
    auto from = group.members.begin();
    // Merges two sorted lists, searching onward from the last place. Members 10, 30, 50 and
    // newcomers 20, 60 are copied as 10, 20, then 30, 50, 60.
    for (const Member& newcomer : group.newcomers) {
        const auto to = std::upper_bound(from, group.members.end(), newcomer, before);
        all.insert(all.end(), from, to);
        all.push_back(newcomer);
        from = to;
    }
    all.insert(all.end(), from, group.members.end());
    group.members.swap(all);
    group.newcomers.clear();
    group.waits = false;
}

// Depth first, so a group's members stay together at the place of the group: item 4, a group of 7
// and 2, then item 5 gives 4, 7, 2, 5.
void DrawOrder::Flatten(const Node& group, std::vector<int>& into) const
{
    for (const Member& member : group.members) {
        const Node& node = nodes[static_cast<size_t>(member.node)];
        if (node.item >= 0)
            into.push_back(node.item);
        else
            Flatten(node, into);
    }
}

} // namespace engine
