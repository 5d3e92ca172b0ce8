#pragma once

#include "engine/ui/Control.h"

namespace VidorudIvode {

class Popup;
class RateUsPanelController;

/// One star of the rating panel.
class RateUsButton final : public engine::Component {
public:
    int Rating() const { return rating; }
    void ShowStarIn(float delay, float duration);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOff() override;

private:
    int rating = 0;
    engine::Ref<engine::Button> button;
    engine::Ref<Popup> starPopup; // the filled star
    engine::Ref<RateUsPanelController> panelController;
};

/// The rating panel. A tap on a star fills the stars up to it, and the panel closes.
class RateUsPanelController final : public engine::Component {
public:
    bool IsActive() const { return GetObject().IsActive(); }
    void SetActiveStatus(bool active);
    void CloseIfAlreadyUsed();
    void AssignRateUsButton(RateUsButton& button);
    void OnRateButtonClicked(int rating);

    engine::Event<int> OnInternalRatingButtonClicked;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOff() override { isClosing = false; }

private:
    engine::Routine CloseAfter(float seconds);

    engine::Ref<engine::Button> closeButton;

    std::vector<engine::Ref<RateUsButton>> rateUsButtons;
    bool used = false; // a rating was given
    bool isClosing = false;
};

} // namespace VidorudIvode
