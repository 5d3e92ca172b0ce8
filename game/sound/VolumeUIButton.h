#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"

namespace SoundSystem {

/// The master sound toggle. Content wires the button's click to OnVolumeButtonClick.
class VolumeUIButton final : public engine::Component {
public:
    void OnVolumeButtonClick();
    /// Replaces all code subscribers of the button; methods wired in content stay.
    template <class... Callee>
    void AddButtonAction(Callee... action)
    {
        volumeButton->OnClick.Clear();
        volumeButton->OnClick.Add(action...);
    }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override { UpdateImage(); }

private:
    void UpdateImage();

    engine::Ref<engine::Button> volumeButton;
    engine::Ref<engine::UiImage> volumeImage;
    engine::Ref<engine::Sprite> disabledSprite;
};

} // namespace SoundSystem
