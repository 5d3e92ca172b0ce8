#pragma once

#include "engine/physics/Collider.h"
#include "game/items/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// An item that works on a surface in every frame in which it is carried, and costs nothing at rest.
class DraggedTool : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Update() override;
    void SwitchedOff() override { Lift(); }

protected:
    virtual void Work() = 0;
    /// The tool has left its surface for good: it was put down or hidden.
    virtual void Lift() = 0;

    /// To call in every frame in which the tool is on its surface: it would otherwise scroll away from under the tip.
    void KeepRoomStill();
    /// The first few colliders under the tip, oldest first.
    std::vector<engine::Collider*> Touched(const engine::Collider& tip) const;

private:
    engine::Ref<ItemDraggable> itemDraggable;
    std::vector<std::string> contactFilter; // layers; empty: all
};

} // namespace VidorudIvode
