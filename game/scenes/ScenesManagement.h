#pragma once

#include "game/core/MonoSingleton.h"
#include "game/scenes/SceneNames.h"

#include <string>

namespace VidorudIvode {

/// The one way from scene to scene during play; stays when they change.
class ScenesManagement final : public MonoSingleton<ScenesManagement> {
public:
    void LoadScene(std::string name); // once the sounds have faded
    void LoadLastScene();
    void LoadLastAreaScene(); // the last place where one can play

    static const std::string& GetActiveSceneName();
    static SceneNames GetActiveSceneNameEnumStatic(); // _Start when it is none of them
    static std::string GetActiveAreaName();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void LoadSceneInternal(const std::string& name);

    SceneNames previousScene = SceneNames::MainMap;
    SceneNames previousAreaScene = SceneNames::MainMap;
    int loadTweenId = -1;
};

} // namespace VidorudIvode
