#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"

namespace SoundSystem {

/// The button that switches all sound off and on. The scene has its clicks call OnVolumeButtonClick.
class VolumeUIButton final : public engine::Component {
public:
    void OnVolumeButtonClick();
    /// From now on this alone is called by code.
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
