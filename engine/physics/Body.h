#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Groups the colliders on and below its object, down to the next Body. They never trigger each other, and trigger
/// others only while simulated. Touches and queries always find them.
class Body final : public Component {
public:
    void Fields(FieldVisitor& f) override;
    void Created() override;

    bool IsSimulated() const { return isSimulated; }
    void SetSimulated(bool on);

private:
    bool isSimulated = true;
};

} // namespace engine
