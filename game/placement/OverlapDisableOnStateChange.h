#pragma once

#include "engine/scene/Component.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

class ClickActionStateChanger;

/// Blocks or unblocks a receiver according to a click state, 0 or 1.
class OverlapDisableOnStateChange final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnClickStateChanged(int state, bool playerClicked);

    engine::Ref<OverlapInteraction> overlapInteraction;
    engine::Ref<ClickActionStateChanger> actionStateChanger;
    bool invert = false; // state 1 unblocks instead of blocking
};

} // namespace VidorudIvode
