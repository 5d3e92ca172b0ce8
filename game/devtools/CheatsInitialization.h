#pragma once

#include "engine/scene/Component.h"

namespace VidorudIvode {

class InitializationManager {
public:
    /// Sets the game's developer tools up. Once per run, after the services have started.
    static void Init();
};

/// Adds the "Cheats" tab to the console, if there is one, and destroys its own object.
class CheatsInitialization final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    engine::Ref<engine::Object> cheatTab; // template
};

} // namespace VidorudIvode
