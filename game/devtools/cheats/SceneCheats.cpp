/*
 * Loads scenes on demand, either one fixed by name or one chosen from a list, and spawns or
 * removes the object that toggles the interface. The scene list is built once, at creation, from
 * the names of the enum.
 */
#include "game/devtools/cheats/SceneCheats.h"

#include "engine/reflection/Fields.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/ScenesManagement.h"
#include "game/widgets/panels/SceneUIManager.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

namespace VidorudIvode {

void CheatLoadScene::Fields(engine::FieldVisitor& f)
{
    CheatButton::Fields(f);
    f("sceneName", sceneName);
}

void CheatLoadScene::OnButtonClick()
{
    if (auto* management = ScenesManagement::Instance())
        management->LoadScene(sceneName);
}

void CheatLoadSelectedScene::Created()
{
    for (const auto& [name, value] : NamesOf(SceneNames()).Entries()) {
        const auto scene = static_cast<SceneNames>(value);
        // Skipped before either list grows: `scenes` and `options` must stay the same length,
        // since one index serves both.
        if (SceneNamesExtensions::IsInterfaceScene(scene) || SceneNamesExtensions::IsUnusedScene(scene))
            continue;
        scenes.push_back(scene);
        // Main areas are marked with a star, and the others get two spaces of padding. The mark
        // stays in the label, because loading takes the name from the enum value.
        options.push_back((SceneNamesExtensions::IsMainAreaScene(scene) ? "* " : "  ") + name);
    }
}

void CheatLoadSelectedScene::OnButtonClick()
{
    if (auto* management = ScenesManagement::Instance())
        management->LoadScene(std::string(engine::NameOf(scenes[selected])));
}

void CheatLoadSelectedScene::Draw()
{
    Kivorra::Widgets::DropDown("##scene", options, selected);
    ImGui::SameLine();
    CheatButton::Draw();
}

void CheatToggleUI::Fields(engine::FieldVisitor& f)
{
    CheatButtonBase::Fields(f);
    f("toggleCheatPrefab", toggleCheatPrefab);
}

void CheatToggleUI::OnButtonClick()
{
    // Leaves before the base class handles the click, so the button does not change its state
    // where there is no interface.
    if (!SceneUIManager::Instance())
        return;
    CheatButtonBase::OnButtonClick();
    // An earlier copy is removed in either state, so switching on never leaves two and switching
    // off leaves none.
    if (spawnedPrefab)
        engine::Destroy(*spawnedPrefab);
    if (isCheatEnabled)
        spawnedPrefab = engine::Copy(*toggleCheatPrefab);
}

} // namespace VidorudIvode
