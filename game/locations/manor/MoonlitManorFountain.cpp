/*
 * Raises the fountain when a matching item is placed in its basin and lowers it when that item is
 * taken out. The item events call Move, which plays the transition and then settles into the
 * looping idle clip. isRaised follows the direction of the latest move, not its end.
 */
#include "game/locations/manor/MoonlitManorFountain.h"

#include "engine/reflection/Fields.h"
#include "game/analytics/Discoveries.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemIDMapper.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

void MoonlitManorFountain::Fields(engine::FieldVisitor& f)
{
    f("placement", placement);
    f("animationsController", animationsController);
    f("idleAnimationLowered", idleAnimationLowered);
    f("idleAnimationRaised", idleAnimationRaised);
    f("risingAnimation", risingAnimation);
    f("loweringAnimation", loweringAnimation);
    f("itemIDMapperContainer", itemIDMapperContainer);
    f("particles", particles);
    f("riseAudioClip", riseAudioClip);
}

void MoonlitManorFountain::Started()
{
    ItemsContainer& basin = *placement->GetItemsContainer();
    particles->Stop();
    placement->OnItemPlaced.Add(this, &MoonlitManorFountain::OnItemPlaced);
    basin.OnItemRemoved.Add(this, &MoonlitManorFountain::OnItemRemoved);
    // The state comes from what the basin already holds, so a solved fountain starts raised,
    // without the transition, sound or report.
    isRaised = itemIDMapperContainer->GetMatchingItemFromContainer(basin) != nullptr;
    if (isRaised)
        animationsController->SetAnimation(idleAnimationRaised, 0, true).SetLoop(true);
}

void MoonlitManorFountain::OnItemPlaced(ItemBase& item)
{
    if (!itemIDMapperContainer->IsMatchingID(item))
        return;
    // Stays blocked for the whole rise; the completion callback in Move lifts it, so that callback
    // must run for the basin to be usable again.
    placement->BlockInteraction = true;
    RuvuDiverAnalytics::ReportSecret("solved_fountain_secret");
    SoundSystem::PlayAt(riseAudioClip, *this);
    Move(true);
}

void MoonlitManorFountain::OnItemRemoved(ItemBase& item)
{
    if (isRaised && itemIDMapperContainer->IsMatchingID(item)) // one that is caught in flight has raised nothing
        Move(false);
}

void MoonlitManorFountain::Move(bool up)
{
    // Set as the motion starts, so OnItemRemoved can already lower a fountain that is still
    // rising.
    isRaised = up;
    particles->Play();
    animationsController->SetAnimation(up ? risingAnimation : loweringAnimation, 0)
        .SetOnComplete(this, [this, up](engine::TrackEntry&) {
            animationsController->SetAnimation(up ? idleAnimationRaised : idleAnimationLowered, 0, !up).SetLoop(true);
            placement->BlockInteraction = false;
            particles->Stop();
        });
}

} // namespace VidorudIvode
