#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "engine/skeleton/Forward.h"

#include <string>

namespace engine {

ENGINE_ENUM(AxisOrientation, XAxis = 1, YAxis = 2)

/// Makes its object follow a bone, e.g. for held or worn items.
class BoneFollower : public Component {
public:
    void Fields(FieldVisitor& f) override;
    void Validate() override;

    /// Moves the object to the bone now, even while switched off.
    void Snap();

    Ref<Skeleton> skeleton; // default: the nearest skeleton in the parents
    std::string bone;
    bool followsRotation = true;
    bool followsFlip = true; // mirror with the skeleton
    /// Which axis keeps following a mirrored skeleton without `followsFlip`.
    AxisOrientation maintainedAxisOrientation = AxisOrientation::YAxis;
    bool followsScale = false;

    void LateUpdate() override;
};

} // namespace engine
