/*
 * Toggles the game's sounds on a click and then redraws the icon from the manager's state, which
 * is read each time instead of being stored here.
 */
#include "game/sound/VolumeUIButton.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/sound/SoundManager.h"

namespace SoundSystem {

void VolumeUIButton::Fields(engine::FieldVisitor& f)
{
    f("volumeButton", volumeButton);
    f("volumeImage", volumeImage);
    f("disabledSprite", disabledSprite);
    f.Method("OnVolumeButtonClick", this, &VolumeUIButton::OnVolumeButtonClick);
}

void VolumeUIButton::Validate()
{
    // An unset image falls back to the one found through the button.
    if (!volumeButton)
        engine::LogError("{} component VolumeUIButton doesn't have sound button set!", Name());
    else if (!volumeImage)
        volumeImage = volumeButton->Get<engine::UiImage>();
}

void VolumeUIButton::OnVolumeButtonClick()
{
    SoundManager::Instance()->OnToggleSound();
    UpdateImage();
}

void VolumeUIButton::UpdateImage()
{
    const SoundManager* sounds = SoundManager::Instance();
    // A null override, while sounds are on, removes disabledSprite again.
    if (volumeImage && sounds)
        volumeImage->SetOverrideSprite(sounds->AreSoundsEnabled() ? nullptr : disabledSprite.Get());
}

} // namespace SoundSystem
