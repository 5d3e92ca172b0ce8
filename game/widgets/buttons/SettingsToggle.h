#pragma once

#include "engine/core/Event.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"

namespace VidorudIvode {

/// An on/off switch with a sliding knob.
class SettingsToggle final : public engine::Component {
public:
    void SetState(bool on);            // without animation
    void SwitchToggleToState(bool on); // animated
    engine::Event<> OnToggleEvent;     // on every tap, before the state changes
    engine::Event<bool> OnToggleChanged;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    /// The animated visual state.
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
    Look off; // as authored in the scene
    int moveTweenId = -1;
};

/// The music and SFX switches.
/// They are not saved, and follow the master sound switch when that changes.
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
