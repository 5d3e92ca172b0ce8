#pragma once

#include "game/core/names/AvatarEnums.h"
#include "game/devtools/CheatControls.h"

namespace VidorudIvode {

/// Switches one of the two lists of the avatars' debug overlay. The setting outlasts the run.
class CheatAvatarDebugging : public CheatButton {
public:
    void OnButtonClick() override;
    bool IsSelected() const override;

private:
    virtual const char* PreferenceKey() const = 0;
};

class CheatAnimationDebugging final : public CheatAvatarDebugging {
    const char* PreferenceKey() const override;
};

class CheatSkinsDebugging final : public CheatAvatarDebugging {
public:
    void OnButtonClick() override;

private:
    const char* PreferenceKey() const override;
};

/// Makes an avatar for the player, dressed at random, and drops it into the room. Does nothing outside the rooms.
class CheatCreateNewAvatar final : public CheatButton {
public:
    void OnButtonClick() override;
    void Fields(engine::FieldVisitor& f) override;

private:
    AvatarAgeCategory avatarAgeCategory = AvatarAgeCategory::Adult;
};

/// Shows or hides the height panel; see HeightSliderCanvas.
class CheatHeightSlider final : public CheatButton {
public:
    void OnButtonClick() override { ToggleCopy(*sliderCanvas, sliderUI); }
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Object> sliderCanvas; // template
    engine::Ref<engine::Object> sliderUI;
};

/// Has no effect.
class CheatSwitchAnimationSelectionMode final : public CheatButton {};

} // namespace VidorudIvode
