#pragma once

#include "engine/assets/Checked.h"
#include "engine/physics/Collider.h"

namespace engine {

class Renderer;

/// A box collider that rotates and scales with its object.
class BoxCollider final : public Collider, public Checked {
public:
    void Fields(FieldVisitor& f) override;
    void Validate() override;
    std::vector<std::string> FindFaults() const override;

    Vec2 Size() const { return size; }
    void SetSize(Vec2 to);
    Vec2 Offset() const { return offset; } // centre, in local space
    void SetOffset(Vec2 to);

protected:
    void Cover(Shape& shape) const override;

private:
    /// Minimum size of a fitted box, so that small children can hit it.
    static constexpr float kFingertip = 1.4f;

    Vec2 size{1, 1};
    Vec2 offset;
    Ref<Renderer> around; // optional: size and offset are fitted to this sprite or text
};

} // namespace engine
