#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Makes one thing of the colliders on its object and below, down to the next body: they never
/// meet each other, and meet others only while it is simulated. Fingers and queries find them anyway.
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
