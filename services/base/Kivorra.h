#pragma once

#include "engine/scene/Component.h"

namespace Kivorra {

/// Root component of the services: starts them in order and updates them every frame. The first instance persists for
/// the whole run; later ones destroy themselves.
class Kivorra final : public engine::Component {
public:
    /// Covers the game while an ad is shown.
    static void SetOverlay(bool active);

    void Created() override;
    void Update() override;
    void Paused(bool paused) override;
    void Quitting() override;

private:
    static void StartServices();
};

} // namespace Kivorra
