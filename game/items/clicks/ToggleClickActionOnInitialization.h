#pragma once

#include "game/items/clicks/ClickActionStateChanger.h"

#include <vector>

namespace VidorudIvode {

/// As the scene begins, taps what goes with a thing that is switched on already.
class ToggleClickActionOnInitialization final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    std::vector<engine::Ref<ClickActionBase>> clickActions;
    engine::Ref<ClickActionStateChanger> clickActionStateChanger;
};

} // namespace VidorudIvode
