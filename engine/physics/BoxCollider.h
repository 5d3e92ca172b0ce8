#pragma once

#include "engine/physics/Collider.h"

namespace engine {

/// A box that turns and grows with its object.
class BoxCollider final : public Collider {
public:
    void Fields(FieldVisitor& f) override;

    Vec2 Size() const { return size; }
    void SetSize(Vec2 to);
    Vec2 Offset() const { return offset; } // of its centre from the object
    void SetOffset(Vec2 to);

protected:
    void Cover(Shape& shape) const override;

private:
    Vec2 size{1, 1};
    Vec2 offset;
};

} // namespace engine
