#pragma once

#include "engine/render/SortingPlace.h"
#include "engine/scene/Component.h"

namespace engine {

class Renderer;

/// Sorts the renderers on and below its object among themselves, then places them as one unit among the group's
/// neighbours. While it is off, they belong to the next group up.
class SortingGroup final : public Component {
public:
    void Fields(FieldVisitor& f) override;

    int SortingLayer() const { return place.Layer(); }
    void SetSortingLayer(int layer);
    int Order() const { return place.Order(); }
    void SetOrder(int order);
    /// Sort at scene level, ignoring any enclosing group.
    bool SortsAtRoot() const { return atRoot; }
    void SetSortAtRoot(bool on);

    /// The group that is sorted at scene level with everything on the object, or null.
    static const SortingGroup* Outermost(const Object& object);
    /// Whether the renderer's group is drawn in front of that of the place. False if they share the place's group.
    static bool IsInFront(const Renderer& renderer, const Object& place);

    void SwitchedOn() override;
    void SwitchedOff() override;
    void Moved() override;
    void TreeChanged() override;

private:
    friend class DrawOrder;

    SortingPlace place;
    bool atRoot = false;
    int node = -1; // DrawOrder node, or -1
};

} // namespace engine
