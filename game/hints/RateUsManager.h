#pragma once

#include "engine/reflection/Fields.h"
#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// Asks players how they like the game.
// TODO(hints): nothing opens the rating panel yet
class RateUsManager final : public MonoSingleton<RateUsManager> {
public:
    bool IsPanelActive() const { return panelController && panelController->IsActive(); }

    void Fields(engine::FieldVisitor& f) override { f("panelController", panelController); }

private:
    engine::Ref<engine::Object> panelController;
};

} // namespace VidorudIvode
