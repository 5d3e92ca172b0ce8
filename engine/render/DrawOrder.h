#pragma once

#include "engine/render/SortingPlace.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <vector>

namespace engine {

class SortingGroup;

/// The order in which renderers are drawn: a tree of sorting groups, each with sorted members. It
/// is repaired where something has changed, not sorted anew.
class DrawOrder {
public:
    /// What is drawn after each other: each has a group of its own around all.
    enum Root { World, Screen, Masks };

    DrawOrder();

    /// Gives back the node of the newcomer. `item` is what InOrder will name.
    int Add(const Component& thing, const SortingPlace& place, Root root, int item);
    int Add(SortingGroup& group);
    void Remove(int node);
    /// Its place or depth may be another.
    void Touch(int node);
    /// So may the group that it belongs to.
    void Regroup(int node);

    /// Brings the order up to date; false when it is as it was.
    bool Repair();
    const std::vector<int>& InOrder(Root root) const { return sorted[root]; }

private:
    struct Member {
        uint64_t key;
        int node;
    };
    struct Node {
        const Component* thing = nullptr; // none: it is gone
        const SortingPlace* place = nullptr;
        Root root = World;
        int item = -1;  // none for a group
        int group = -1; // the node whose member it is
        uint64_t key = 0;
        bool isTouched = false;
        bool mayRegroup = false;
        bool isMisplaced = false; // no longer where its group has it
        bool waits = false;       // a group to be repaired
        std::vector<Member> members;
        std::vector<Member> newcomers;
    };

    Node& At(int node) { return nodes[static_cast<size_t>(node)]; }
    int NewNode(const Component& thing, const SortingPlace& place, Root root, int item);
    int FindGroup(const Node& node) const;
    void Misplace(int node);
    void Expect(int group);
    void TakeInNewcomers(Node& group);
    void Flatten(const Node& group, std::vector<int>& into) const;

    std::vector<Node> nodes; // those of the roots first
    std::vector<int> free;
    std::vector<int> touched;
    std::vector<int> misplaced;
    std::vector<int> groups; // to be repaired
    std::vector<int> sorted[3];
};

} // namespace engine
