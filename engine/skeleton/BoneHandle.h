#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "engine/skeleton/Forward.h"

#include <string>

namespace engine {

ENGINE_ENUM(BoneHandleMode, Follow, Override)

/// An object that goes with a bone; or that has the bone go with it, as far as `weight` says, while
/// something else moves the object.
class BoneHandle final : public Component {
public:
    void Fields(FieldVisitor& f) override;
    void Validate() override;

    BoneHandleMode mode = BoneHandleMode::Follow;
    float weight = 1;
    bool reaches = true; // the two bones above come along, as an arm does with its hand

    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    friend class Skeleton;
    void Apply(Pose& pose);

    Ref<Skeleton> skeleton; // left out: the one above
    std::string bone;
};

} // namespace engine
