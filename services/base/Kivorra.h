#pragma once

#include "engine/scene/Component.h"

namespace Kivorra {

/// The root of the services: starts them in their order, and gives each its part of every frame.
/// The first one stays for the whole run; others go as they come.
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
