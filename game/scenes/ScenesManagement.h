#pragma once

#include "engine/core/Event.h"
#include "game/core/MonoSingleton.h"
#include "game/core/names/Forward.h"

#include <span>
#include <string>

namespace VidorudIvode {

/// The only way to change scenes during play: fades in the loading screen, fades out the sounds, saves the scene and
/// loads the next. Persists across scenes.
class ScenesManagement final : public MonoSingleton<ScenesManagement> {
public:
    ScenesManagement();

    /// Without `useFade` there is no loading screen.
    void LoadScene(SceneNames scene, bool useFade = true);
    void LoadScene(const std::string& sceneName);
    void LoadLastScene() { LoadScene(GetPreviousSceneName()); }
    void LoadLastAreaScene();
    void ReloadCurrentScene();
    /// True from a faded load's request until the new scene has loaded.
    bool IsLoading() const { return isLoading; }

    /// The scene that was left last; initially MainMap.
    SceneNames PreviousScene() const { return previousScene; }
    SceneNames PreviousAreaScene() const { return previousAreaScene; } // the last playable room
    std::string GetPreviousSceneName() const;
    bool WasLastScene(SceneNames scene) const { return scene == previousScene; }
    bool WasLastScene(std::span<const SceneNames> scenes) const;

    // The active scene.
    static const std::string& GetActiveSceneName();
    static std::string GetActiveSceneNameInSnakeCase();
    static SceneNames GetActiveSceneNameEnum();
    static std::string GetActiveAreaName();
    static bool IsActiveScene(std::span<const SceneNames> scenes);
    /// Returns `_Start` for an unknown name.
    static SceneNames GetSceneNameEnum(std::string_view name);

    engine::Event<SceneNames> OnSceneLoadedAction;
    /// Raised before the loading screen appears, with the previous scene (not the active one) and the next.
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
    static void OnSceneLeaving(engine::Scene& scene);
    void OnSceneLoaded(engine::Scene& scene);
    static void ReportEntering();

    SceneNames previousAreaScene;
    SceneNames previousScene;
    bool isLoading = false;
};

} // namespace VidorudIvode
