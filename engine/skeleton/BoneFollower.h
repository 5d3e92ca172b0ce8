#pragma once

#include "engine/scene/Component.h"
#include "engine/skeleton/Forward.h"

#include <string>

namespace engine {

/// Keeps its object on a bone: what a figure holds, wears or rides on.
class BoneFollower : public Component {
public:
    void Fields(FieldVisitor& f) override;
    void Validate() override;

    /// Goes there at once, also when switched off.
    void Snap();

    Ref<Skeleton> skeleton; // left out: the one above
    std::string bone;
    bool followsPosition = true;
    bool followsRotation = true;
    bool followsFlip = true; // mirrored whenever the figure is
    bool followsScale = false;

    void LateUpdate() override;
};

} // namespace engine
