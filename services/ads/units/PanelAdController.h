#pragma once

#include "engine/scene/Component.h"

namespace Kivorra {

/// Asks for a panel ad at "start_panel" until one is ready, and hides it when its scene goes.
class PanelAdController final : public engine::Component {
public:
    enum class State { Disabled = 0, Waiting = 1, Showing = 2 };

    void Show();
    void Hide();
    State GetState() const { return state; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;
    void Destroyed() override;

private:
    bool animationOnClose = false;
    bool autoShow = true;
    bool autoClose = true;
    State state = State::Disabled;
    bool printLogs = false;
};

} // namespace Kivorra
