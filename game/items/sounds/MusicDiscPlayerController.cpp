#include "game/items/sounds/MusicDiscPlayerController.h"

#include "engine/reflection/Fields.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/sound/MusicObjectsController.h"

namespace SoundSystem {

void MusicDiscPlayerController::Fields(engine::FieldVisitor& f)
{
    f("stateChanger", stateChanger);
    f("soundtrack", soundtrack);
}

void MusicDiscPlayerController::Started()
{
    MusicObjectsController* music = MusicObjectsController::Instance();
    if (!music || !stateChanger)
        return;
    music->AddMusicDiscPlayer(*this);
    stateChanger->OnClickStateChanged.Add(this, &MusicDiscPlayerController::OnClickStateChanged);
    if (stateChanger->CurrentState() != 0)
        music->PlayCustomSoundtrack(*this, soundtrack);
}

void MusicDiscPlayerController::Destroyed()
{
    if (MusicObjectsController* music = MusicObjectsController::Instance())
        music->RemoveMusicDiscPlayer(*this);
}

void MusicDiscPlayerController::OnClickStateChanged(int state, bool)
{
    MusicObjectsController* music = MusicObjectsController::Instance();
    if (music && state != 0)
        music->PlayCustomSoundtrack(*this, soundtrack);
    else if (music)
        music->StopCustomSoundtrack(soundtrack);
}

void MusicDiscPlayerController::TurnOffMusicDiscPlayer()
{
    if (stateChanger && stateChanger->CurrentState() != 0)
        stateChanger->SetClickState(0, true);
}

} // namespace SoundSystem
