#include "game/seasons/halloween/HalloweenDebug.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/Control.h"
#include "game/scenes/ScenesManagement.h"
#include "game/seasons/halloween/HalloweenManager.h"

namespace VidorudIvode {

void HalloweenDebug::Fields(engine::FieldVisitor& f)
{
    f("resetMinigameButton", resetMinigameButton);
    f("resetMinigameThisSceneButton", resetMinigameThisSceneButton);
    f("completeQuestButton", completeQuestButton);
}

void HalloweenDebug::Started()
{
    auto* scenes = ScenesManagement::Instance();
    if (!scenes)
        return;
    scenes->OnSceneChange.Add(this, [this](SceneNames, SceneNames) { UpdateVisibility(); });
    UpdateVisibility();

    const auto hook = [this](engine::Button& button, void (HalloweenManager::*operation)()) {
        button.OnClick.Add(this, [operation] {
            if (auto* hunt = HalloweenManager::Instance())
                (hunt->*operation)();
        });
    };
    hook(*resetMinigameButton, &HalloweenManager::ResetMinigame);
    hook(*resetMinigameThisSceneButton, &HalloweenManager::ResetMinigameThisScene);
    hook(*completeQuestButton, &HalloweenManager::CompleteQuest);
}

} // namespace VidorudIvode
