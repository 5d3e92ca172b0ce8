#pragma once

#include "game/hints/InterfaceHint.h"

namespace VidorudIvode {

/// Points at the avatar bar's button after a while in a room, until the bar has been opened once.
class OpenCharacterPanelHint final : public InterfaceHint {
public:
    static constexpr const char* SELECTION_BAR_OPENED_KEY = "SELECTION_BAR_OPENED";

    OpenCharacterPanelHint();

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void SwitchedOn() override;
    void Update() override;

private:
    bool IsDue() const override;
    void Hide() override;
    void UpdateVisibility() override;
    void OnHidden() override;
    void OnSelectionBarStateChanged(bool isOpen);
    void ArmTimer();

    float timerDuration = 29;
    float currentTimer = 0;
    bool timerActive = false;
};

} // namespace VidorudIvode
