/*
 * Opens the pose panel for the avatar found above this component, then plays the menu click;
 * without a panel instance nothing happens, so a silent tap means the scene lacks one.
 */
#include "game/people/poses/ClickActionAnimationSelection.h"

#include "game/core/names/AudioClipName.h"
#include "game/people/SavableAvatar.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

void ClickActionAnimationSelection::ExecuteClickAction()
{
    if (auto* panel = InfluencerMode::InfluencerModeController::Instance()) {
        panel->OpenAnimationSelection(*GetInParents<SavableAvatar>(), true);
        SoundSystem::PlayEverywhere(SoundSystem::AudioClipName::UI_MenuClick);
    }
}

} // namespace VidorudIvode
