#pragma once

#include "engine/core/Color.h"
#include "game/core/MonoSingleton.h"
#include "game/core/names/SceneNames.h"

#include <vector>

namespace VidorudIvode {

/// On the root of the console's "Cheats" tab, and so active while that is visible. Hides the controls that belong to
/// another scene.
class CheatsManager final : public MonoSingleton<CheatsManager> {
public:
    /// Of a toggle that is on.
    static constexpr engine::Color SELECTED_COLOR{158 / 255.0f, 222 / 255.0f, 89 / 255.0f, 1};

    static bool IsCheatManagerActive() { return Instance() && Instance()->GetObject().IsActive(); }
    /// The tab has been shown in this run.
    static bool IsInitialized() { return Instance() != nullptr; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override { ShowCheatsOfScene(); }
    void Started() override;

private:
    struct Cheat {
        engine::Ref<engine::Object> cheat;
        SceneNames sceneName = SceneNames::MainMap;

        void Fields(engine::FieldVisitor& f);
    };

    void ShowCheatsOfScene();

    std::vector<Cheat> cheats;
};

} // namespace VidorudIvode
