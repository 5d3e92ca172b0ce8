#pragma once

#include "engine/render/SortingPlace.h"
#include "engine/scene/Component.h"

namespace engine {

/// Everything on and below its object is drawn as one: sorted by itself, and then put as a whole
/// among what surrounds the group. Switched off, it leaves its parts to the next group up.
class SortingGroup final : public Component {
public:
    void Fields(FieldVisitor& f) override;

    int SortingLayer() const { return place.Layer(); }
    void SetSortingLayer(int layer);
    int Order() const { return place.Order(); }
    void SetOrder(int order);
    /// Put among the scene's own things instead of those of the group around it.
    bool SortsAtRoot() const { return atRoot; }
    void SetSortAtRoot(bool on);

    void SwitchedOn() override;
    void SwitchedOff() override;
    void Moved() override;
    void TreeChanged() override;

private:
    friend class DrawOrder;

    SortingPlace place;
    bool atRoot = false;
    int node = -1; // its place in the draw order
};

} // namespace engine
