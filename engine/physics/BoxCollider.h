#pragma once

#include "engine/physics/Collider.h"

namespace engine {

class Renderer;

/// A box that turns and grows with its object.
class BoxCollider final : public Collider {
public:
    void Fields(FieldVisitor& f) override;
    void Validate() override;

    Vec2 Size() const { return size; }
    void SetSize(Vec2 to);
    Vec2 Offset() const { return offset; } // of its centre from the object
    void SetOffset(Vec2 to);

protected:
    void Cover(Shape& shape) const override;

private:
    /// What a finger hits without aiming, also for small children.
    static constexpr float kFingertip = 1.4f;

    Vec2 size{1, 1};
    Vec2 offset;
    Ref<Renderer> around; // content that names one need not know its size: the box is fitted to it
};

} // namespace engine
