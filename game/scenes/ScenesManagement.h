#pragma once

#include "engine/core/Event.h"
#include "game/core/MonoSingleton.h"
#include "game/core/names/SceneNames.h"

#include <span>
#include <string>

namespace VidorudIvode {

/// The one way from scene to scene during play: the loading screen covers the old scene, the sounds
/// fade, the scene is saved, and the next one loads. Lives as long as the run.
class ScenesManagement final : public MonoSingleton<ScenesManagement> {
public:
    /// Without `useFade` at once.
    void LoadScene(SceneNames scene, bool useFade = true);
    void LoadScene(const std::string& sceneName);
    void LoadLastScene() { LoadScene(GetPreviousSceneName()); }
    void LoadLastAreaScene();
    void ReloadCurrentScene();
    /// From the request until the new scene stands.
    bool IsLoading() const { return isLoading; }

    /// Which scene was left last; the map before any was.
    SceneNames PreviousScene() const { return previousScene; }
    SceneNames PreviousAreaScene() const { return previousAreaScene; } // the last one to play in
    std::string GetPreviousSceneName() const;
    bool WasLastScene(SceneNames scene) const { return scene == previousScene; }
    bool WasLastScene(std::span<const SceneNames> scenes) const;

    // The scene that is on.
    static const std::string& GetActiveSceneName();
    static std::string GetActiveSceneNameInSnakeCase();
    static SceneNames GetActiveSceneNameEnum();
    static std::string GetActiveAreaName();
    static bool IsActiveScene(std::span<const SceneNames> scenes);
    /// `_Start` for a name that no scene has.
    static SceneNames GetSceneNameEnum(std::string_view name);

    engine::Event<SceneNames> OnSceneLoadedAction;
    /// Before the loading screen comes; with the scene before the present one, and the next one.
    engine::Event<SceneNames, SceneNames> OnSceneChange;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;
    void Paused(bool paused) override;
    void Quitting() override;

private:
    bool CanLoad(const std::string& sceneName) const;
    void LoadSceneFaded(const std::string& sceneName);
    void LoadSceneInternal(const std::string& sceneName);
    engine::Routine SaveAndLoad(std::string sceneName);
    engine::Routine FollowScenes();
    void OnSceneLoaded(engine::Scene& scene);
    static void ReportEntering();

    SceneNames previousAreaScene = SceneNames::MainMap;
    SceneNames previousScene = SceneNames::MainMap;
    bool isLoading = false;
};

} // namespace VidorudIvode
