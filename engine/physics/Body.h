#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Groups the colliders on and below its object, down to the next Body. They never trigger each other, and trigger
/// others only while simulated. Touches and queries always find them. A touch takes the nearest body, and then the
/// nearest collider in it.
class Body final : public Component {
public:
    void Fields(FieldVisitor& f) override;
    void Created() override;

    bool IsSimulated() const { return isSimulated; }
    void SetSimulated(bool on);
    /// False if its colliders compete for touches one by one with those outside.
    bool IsTouchedAsOne() const { return isTouchedAsOne; }

private:
    bool isSimulated = true;
    bool isTouchedAsOne = true;
};

} // namespace engine
