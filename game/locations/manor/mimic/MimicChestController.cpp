/*
 * Starts the mimic chest in Idle and gives its states their common fields, checks and a way to
 * chain clips. The states do the rest, moving the chest on through SetState.
 */
#include "game/locations/manor/mimic/MimicChestController.h"

#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/AutoSerializerItems.h"
#include "game/placement/PlacementBase.h"
#include "game/sound/Sounds.h"

using VidorudIvode::AutoSerializerItems;

namespace MimicChest {

void MimicChestController::Fields(engine::FieldVisitor& f)
{
    f("placement", placement);
    f("StateIdle", StateIdle);
    f("StateOpenMouth", StateOpenMouth);
    f("StateEating", StateEating);
    f("StateReward", StateReward);
}

void MimicChestController::Created()
{
    // The mouth stays blocked until the OpenMouth state lifts this on entry.
    placement->BlockInteraction = true;
    SetState(*StateIdle);
}

/// Food that was saved on its way in would hang before the shut mouth.
void MimicChestController::Started() { placement->SelfItem()->DropStackedItems(); }

// Derived states call this first in their own Fields, or these two references would be left out.
void MimicChestState::Fields(engine::FieldVisitor& f)
{
    f("controller", controller);
    f("animControl", animControl);
}

void MimicChestState::Validate()
{
    AutoSerializerItems::Require(controller, *this, "controller");
    AutoSerializerItems::Require(animControl, *this, "animControl");
}

// Code after a call to this runs while the clip is still playing; only what is passed as the last
// argument waits for its end.
void MimicChestState::Perform(SoundSystem::AudioClipName sound, const std::string& clip, std::function<void()> then)
{
    SoundSystem::PlayOn(sound, *this);
    animControl->SetAnimation(clip, 0).SetOnComplete(this, [then = std::move(then)](engine::TrackEntry&) { then(); });
}

} // namespace MimicChest
