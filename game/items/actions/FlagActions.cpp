/*
 * Loads the settings of the marker actions, each after those of ActionBase. Apart from that, the
 * only logic here is the test of a placement kind against a list that works as a blacklist or a
 * whitelist.
 */
#include "game/items/actions/FlagActions.h"

#include "engine/reflection/Fields.h"

#include <algorithm>

namespace VidorudIvode {

void ActionBlockPlacements::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("actAsBlackList", actAsBlackList);
    f("placements", placements);
    f("IgnoreSpecificSpotBlocking", ignoreSpecificSpotBlocking);
}

bool ActionBlockPlacements::IsPlacementBlocked(BlockedPlacements kind) const
{
    const bool isListed = std::ranges::find(placements, kind) != placements.end();
    // With only Stack listed, a blacklist blocks Stack (true == true) and lets HandPlacement pass
    // (false != true); a whitelist does the reverse. An empty whitelist therefore blocks every
    // kind.
    return isListed == actAsBlackList;
}

void ActionCreditCardProvider::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("cardVisual", cardVisual);
}

void ActionDraggableDestroyable::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("destroyableType", destroyableType);
}

void ActionMoneyProvider::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("MoneyAmount", moneyAmount);
}

void ActionMusicDisc::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("SoundtrackClipName", soundtrackClipName);
}

void ActionPetFoodProvider::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("foodParticlesOnEat", foodParticlesOnEat);
    f("eatingAudioClip", eatingAudioClip);
}

} // namespace VidorudIvode
