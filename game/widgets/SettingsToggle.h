#pragma once

#include "engine/core/Event.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"

namespace VidorudIvode {

/// A switch with a knob that slides from one side to the other.
class SettingsToggle final : public engine::Component {
public:
    void SetState(bool on);            // at once
    void SwitchToggleToState(bool on); // slides there
    engine::Event<> OnToggleEvent;     // on every tap, before it slides
    engine::Event<bool> OnToggleChanged;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    /// How it stands, or stood for a moment on its way.
    struct Look {
        engine::Vec3 knob;
        float onAlpha = 0;
        engine::Color background;
    };
    Look LookOf(bool on) const;
    void Show(const Look& look);
    void OnClick();

    engine::Ref<engine::Object> onTogglePosition;
    engine::Ref<engine::UiImage> offImage; // the knob
    engine::Ref<engine::UiImage> onImage;
    engine::Ref<engine::UiImage> backgroundImage;
    engine::Color onColor;
    engine::Ref<engine::Button> toggleButton;
    float toggleSwitchTime = 0;
    bool isToggleOn = false;
    Look off; // as the scene has it
    int moveTweenId = -1;
};

/// The switches for music and for all other sounds. They last until the next start, or until all sound is
/// switched off or on, which they follow.
class MusicToggle final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnToggleChanged(bool on);
    void Follow(bool on) { toggle->SetState(on); }
    engine::Ref<SettingsToggle> toggle;
};

class SFXToggle final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnToggleChanged(bool on);
    void Follow(bool on) { toggle->SetState(on); }
    engine::Ref<SettingsToggle> toggle;
};

} // namespace VidorudIvode
