/*
 * Answers two events of a trash bin with a clip each, one for an item going in and one for items
 * coming out, and lets both fall back to the idle loop.
 */
#include "game/puzzles/secrets/VenusTrashtrap.h"

#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/items/ItemBase.h"
#include "game/placement/addons/TrashBinController.h"

namespace VidorudIvode {

void VenusTrashtrap::Fields(engine::FieldVisitor& f)
{
    f("trashBinController", trashBinController);
    f("animationsController", animationsController);
    f("idleAnimation", idleAnimation);
    f("eatingAnimation", eatingAnimation);
    f("spitOutAnimation", spitOutAnimation);
}

void VenusTrashtrap::Created()
{
    trashBinController->OnItemPlacedToTrashBin.Add(this, [this](ItemBase&) { PlayThenIdle(eatingAnimation); });
    // One clip plays, whatever number the event passes.
    trashBinController->OnItemsRemoved.Add(this, [this](int) { PlayThenIdle(spitOutAnimation); });
}

void VenusTrashtrap::PlayThenIdle(const std::string& clip)
{
    animationsController->PlayThenLoop(clip, idleAnimation, 0);
}

} // namespace VidorudIvode
