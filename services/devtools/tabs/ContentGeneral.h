#pragma once

#include "services/devtools/console/ConsoleTab.h"

#include <vector>

namespace Kivorra {

/// The "General" tab: the performance pop-up, build information, the game's speed, and the click areas of buttons.
class ContentGeneral final : public ConsoleTab {
public:
    static bool PopUpEnabled();
    /// Called by the console when it is created. Registers the command "performance".
    void Init();

    void TogglePopUp();
    void CopyInfo();
    /// Limited to 0.25 … 5. Text that is not a number is ignored.
    void SetGameSpeed(std::string_view text);
    void ChangeGameSpeed(float amount);
    void TryShowAllButtonsClickArea();
    void RemoveAllHitboxes();

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void Draw() override;

private:
    void ShowPopUp();

    engine::Ref<engine::Object> performanceMonitor; // template
    engine::Ref<engine::Object> hitboxMarker;       // template
    float gameSpeedStep = 0.25f;

    engine::Ref<engine::Object> popUp;
    std::vector<engine::Ref<engine::Object>> hitboxes;
    std::string gameSpeedInput;
    double copiedUntil = 0; // game time
};

} // namespace Kivorra
