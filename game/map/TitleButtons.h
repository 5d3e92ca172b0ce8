#pragma once

#include "engine/ui/Control.h"

namespace VidorudIvode {

// On buttons of the map's scene.

/// Leads from the title into the town.
class StartButton final : public engine::Component {
public:
    void StartGame();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    engine::Ref<engine::Button> btnStart;
};

/// Leads back to the title.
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

/// The button on its object heeds only a finger that has rested on it for long, as no small child's does.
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

/// For parents. Away while there is no address to show.
class PrivacyPolicyButton final : public engine::Component {
public:
    void ShowPrivacyPolicy();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void ShowIfAvailable();
};

} // namespace VidorudIvode
