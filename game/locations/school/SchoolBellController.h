/*
 * Declares a component that links a click state to a shake effect; it gets both references through
 * Fields and subscribes when it is created.
 */
#pragma once

#include "engine/scene/Component.h"

namespace VidorudIvode {

class ClickActionStateChanger;
class ShakeEffect;

/// A bell that shakes in state 1.
class SchoolBellController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnClickStateChanged(int state, bool playerClicked);

    engine::Ref<ClickActionStateChanger> clickActionStateChanger;
    engine::Ref<ShakeEffect> shakeEffect;
};

} // namespace VidorudIvode
