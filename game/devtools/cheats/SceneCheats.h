#pragma once

#include "game/core/names/SceneNames.h"
#include "game/devtools/CheatControls.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class CheatLoadScene final : public CheatButton {
public:
    void OnButtonClick() override;
    void Fields(engine::FieldVisitor& f) override;

private:
    SceneNames sceneName = SceneNames::MainMap;
};

/// A list of all places to play in, and a button that loads the chosen one. A star marks a location's entrance.
class CheatLoadSelectedScene final : public CheatButton {
public:
    const std::vector<std::string>& Options() const { return options; }
    void Select(size_t option) { selected = option; }

    void OnButtonClick() override;
    void Draw() override;
    void Created() override;

private:
    std::vector<SceneNames> scenes;
    std::vector<std::string> options; // one for each of them
    size_t selected = 0;
};

/// While it is on, an invisible button lies over every scene that hides and shows the scene's interface.
class CheatToggleUI final : public CheatButtonBase {
public:
    void OnButtonClick() override;
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Object> toggleCheatPrefab;
    engine::Ref<engine::Object> spawnedPrefab;
};

} // namespace VidorudIvode
