#pragma once

#include "engine/render/SortingPlace.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <vector>

namespace engine {

class SortingGroup;

/// Draw order of all renderers: a tree of sorting groups, each with sorted members. It is updated incrementally instead
/// of being sorted again.
class DrawOrder {
public:
    /// Top-level groups, each drawn in its own pass.
    enum Root { World, Screen, Masks };

    DrawOrder();

    /// Returns the new node. `item` is the value that InOrder lists for it.
    int Add(const Component& thing, const SortingPlace& place, Root root, int item);
    int Add(SortingGroup& group);
    void Remove(int node);
    /// Call when the node's layer, order or depth may have changed.
    void Touch(int node);
    /// Like Touch, when its sorting group may have changed too.
    void Regroup(int node);

    /// Applies pending changes. Returns false if there were none.
    bool Repair();
    const std::vector<int>& InOrder(Root root) const { return sorted[root]; }

private:
    struct Member {
        uint64_t key;
        int node;
    };
    struct Node {
        const Component* thing = nullptr; // null once removed
        const SortingPlace* place = nullptr;
        Root root = World;
        int item = -1;  // -1 for a group
        int group = -1; // parent node
        uint64_t key = 0;
        bool isTouched = false;
        bool mayRegroup = false;
        bool isMisplaced = false; // its entry in the parent's `members` is stale
        bool waits = false;       // queued in `groups`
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

    std::vector<Node> nodes; // the roots come first
    std::vector<int> free;
    std::vector<int> touched;
    std::vector<int> misplaced;
    std::vector<int> groups; // groups whose members changed
    std::vector<int> sorted[3];
};

} // namespace engine
