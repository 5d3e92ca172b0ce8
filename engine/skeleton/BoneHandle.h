#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "engine/skeleton/Forward.h"

#include <string>

namespace engine {

ENGINE_ENUM(BoneHandleMode, Follow, Override)

/// Links an object and a bone. In Follow mode the object follows the bone; in Override mode the bone follows the
/// object, blended by `weight`, and its parent and grandparent move along (two-bone IK).
class BoneHandle final : public Component {
public:
    void Fields(FieldVisitor& f) override;
    void Validate() override;

    BoneHandleMode mode = BoneHandleMode::Follow;
    float weight = 1;

    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    friend class Skeleton;
    void Apply(Pose& pose);

    Ref<Skeleton> skeleton; // default: the nearest skeleton in the parents
    std::string bone;
};

} // namespace engine
