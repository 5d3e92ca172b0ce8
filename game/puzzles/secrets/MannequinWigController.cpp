/*
 * Answers a tap with one card in three timed steps: a delay, a rise to middlePos and a drop to
 * endPos. OnClick starts the delay, SpawnCard makes the copy and moves it, and DropCard hands it
 * over to the search for a place. sequenceTweenId holds the delay first and the rise after it,
 * while cardGiven refuses taps once the card exists.
 */
#include "game/puzzles/secrets/MannequinWigController.h"

#include "engine/core/Vec.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "game/analytics/Discoveries.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/records/RewardFlag.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/looks/OrderController.h"
#include "game/sound/Sounds.h"

using engine::Tween;
using engine::Vec2;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

namespace {

const RewardFlag cardGiven("spawned_card_from_mannequin");

} // namespace

void MannequinWigController::Fields(engine::FieldVisitor& f)
{
    f("clickHandler", clickHandler);
    f("spawnItem", spawnItem);
    f("startPos", startPos);
    f("middlePos", middlePos);
    f("endPos", endPos);
    f("spawnDelay", spawnDelay);
    f("reachMiddlePointDuration", reachMiddlePointDuration);
}

void MannequinWigController::Started() { clickHandler->OnClick.Add(this, &MannequinWigController::OnClick); }

void MannequinWigController::OnClick()
{
    // cardGiven is set only when the card appears, so during spawnDelay the running call is what
    // turns a second tap away.
    if (cardGiven.IsSet() || Tween::IsRunning(sequenceTweenId))
        return;
    sequenceTweenId = Tween::Call(*this, spawnDelay, [this] { SpawnCard(); });
    SoundSystem::PlayAt(AudioClipName::SFX_CharPutDown, *this);
    RuvuDiverAnalytics::ReportSecret("main_area_found_beard_card");
}

void MannequinWigController::SpawnCard()
{
    ItemDraggable& card =
        *engine::Copy(spawnItem->GetObject(), startPos->GetTransform().Position(), &GetObject()).Get<ItemDraggable>();
    cardGiven.Set();
    const Vec2 goal = endPos->GetTransform().Position().XY();
    // Sorted for the landing spot from the start, not for the point it rises to.
    card.GetOrderController()->SetCorrectSortingOrder(goal);
    card.PlacementTargetPos = goal; // where a save during the rise puts it
    card.AddDisableState(ItemDisableType::DisableBoth, GetObject());

    clickHandler->BlockClick = true;
    sequenceTweenId = Tween::Move(card, middlePos->GetTransform().Position(), reachMiddlePointDuration)
                          .Ease(engine::Ease::OutExpo)
                          .OnComplete(this, [this, &card] { DropCard(card); });
}

void MannequinWigController::DropCard(ItemDraggable& card)
{
    // Undoes what SpawnCard set for the rise; the saved target is cleared before the search for a
    // place starts from the card's current position.
    clickHandler->BlockClick = false;
    card.RemoveDisableState(GetObject());
    card.PlacementTargetPos.reset();
    card.FindPlacementAtTargetPos(card.GetTransform().Position().XY(), endPos->GetTransform().Position().XY());
}

} // namespace VidorudIvode
