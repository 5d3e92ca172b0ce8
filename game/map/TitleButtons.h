#pragma once

#include "engine/ui/Control.h"

namespace VidorudIvode {

// Button components of the map scene.

/// Goes from the title screen to the town.
class StartButton final : public engine::Component {
public:
    void StartGame();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    engine::Ref<engine::Button> btnStart;
};

/// Goes back to the title screen.
class MapBackButton final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void OnClick();

    engine::Ref<engine::Button> button;
};

/// Parental gate: the button reacts only to a press that is held for `seconds`.
class HoldForParents final : public engine::Component, public engine::PointerTarget {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override { button->SetInteractable(false); }
    void PointerDown(const engine::PointerEvent& event) override;
    void PointerUp(const engine::PointerEvent& event) override;

private:
    engine::Ref<engine::Button> button;
    float seconds = 3;
    double pressedAt = 0;
};

/// Opens the privacy policy. Hidden while none is available.
class PrivacyPolicyButton final : public engine::Component {
public:
    void ShowPrivacyPolicy();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void ShowIfAvailable();
};

} // namespace VidorudIvode
