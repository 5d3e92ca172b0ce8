#pragma once

#include "game/core/MonoSingleton.h"

namespace engine {
class Button;
}

namespace VidorudIvode {

/// Hides and shows the interface of whatever scene is on. When it is destroyed, it shows the interface again.
class CheatToggleUIInvisibleButton final : public MonoSingleton<CheatToggleUIInvisibleButton> {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;
    void Destroyed() override;

private:
    engine::Ref<engine::Button> toggleButton;
};

} // namespace VidorudIvode
