/*
 * Draws the ghost hunt's cheat buttons and passes each press to HalloweenManager, which does the
 * work.
 */
#include "game/seasons/halloween/HalloweenDebug.h"

#include "game/seasons/halloween/HalloweenManager.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

using namespace Kivorra;

namespace VidorudIvode {

void HalloweenDebug::Draw()
{
    if (!IsHalloweenActive())
        return Widgets::Label("Only during Halloween", Widgets::kGrey);
    auto* hunt = HalloweenManager::Instance();
    // The button comes first in the condition, so that it is drawn even without a manager; a press
    // then does nothing.
    if (ImGui::Button("Complete quest") && hunt)
        hunt->CompleteQuest();
    if (Widgets::ButtonBeside("Reset ghost hunt") && hunt)
        hunt->ResetMinigame();
    if (Widgets::ButtonBeside("Reset this scene") && hunt)
        hunt->ResetMinigameThisScene();
}

} // namespace VidorudIvode
