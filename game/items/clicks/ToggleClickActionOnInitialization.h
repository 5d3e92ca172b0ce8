#pragma once

#include "game/items/clicks/ClickActionStateChanger.h"

#include <vector>

namespace VidorudIvode {

/// On start, runs the click actions if the state is already 1, and cancels them if it is 0.
class ToggleClickActionOnInitialization final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    std::vector<engine::Ref<ClickActionBase>> clickActions;
    engine::Ref<ClickActionStateChanger> clickActionStateChanger;
};

} // namespace VidorudIvode
