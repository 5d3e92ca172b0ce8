// How the robot answers what it is handed: tools, cards, and everything else.

#include "game/locations/glam/DiziVediruRobotController.h"

#include "engine/core/Log.h"
#include "engine/render/SortingGroup.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/looks/OrderController.h"
#include "game/locations/glam/GlamRobotDisplayController.h"
#include "game/locations/glam/GlamRobotHand.h"
#include "game/locations/glam/GlamRobotItems.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::TrackEntry;
namespace Stats = RuvuDiverAnalytics::Stats;

namespace VidorudIvode {

namespace {

constexpr std::string_view LEARNING_ANIMATION_LEFT = "00_learning_left";
constexpr std::string_view LEARNING_ANIMATION_RIGHT = "00_learning_right";
constexpr std::string_view THINKING_WRONG_ITEM_LEFT = "00_thinking_wrong_item_left";
constexpr std::string_view THINKING_WRONG_ITEM_RIGHT = "00_thinking_wrong_item_right";
constexpr std::string_view WRONG_CARD_THROW_LEFT = "00_thinking_wrong_item_left_throw";
constexpr std::string_view WRONG_CARD_THROW_RIGHT = "00_thinking_wrong_item_right_throw";
constexpr std::string_view ITEM_CORRECT_ANIMATION = "00_item_correct_nod";

// The front hand is drawn above the usual 50 and the other one below it, so the two stay apart
// while they cross.
constexpr int THINKING_ANIMATION_ITEM_SORTING_ORDER_MAIN = 61;
constexpr int THINKING_ANIMATION_ITEM_SORTING_ORDER_OFF = 30;
constexpr int IDLE_ANIMATION_ITEM_SORTING_ORDER = 50;
constexpr float WRONG_ITEM_THROW_X_OFFSET = 3; // towards the robot's middle

bool IsLeft(GlamRobotHandType hand) { return hand == GlamRobotHandType::LeftHand; }

} // namespace

// Null both for an empty hand and for an item that is no tool, so callers need just one test.
ActionDiziVediruRobotItemProvide* DiziVediruRobotController::ToolIn(Hand hand) const
{
    const ItemBase* item = HandOf(hand).GetCurrentItem();
    return item ? item->GetActionOfType<ActionDiziVediruRobotItemProvide>() : nullptr;
}

bool DiziVediruRobotController::HoldsSpray(Hand hand) const { return ToolIn(hand) && ToolIn(hand)->IsSpray(); }

ColorPalette* DiziVediruRobotController::GetCurrentHairsprayColorPalette() const
{
    // The left hand is asked first, the same preference by which StartWorking picks its spray
    // clip.
    for (const Hand hand : {Hand::LeftHand, Hand::RightHand})
        if (HoldsSpray(hand))
            return ToolIn(hand)->GetSprayColorPalette();
    return nullptr;
}

/// Without a front hand both have the usual order.
void DiziVediruRobotController::SetHandSortingOrder(std::optional<Hand> frontHand)
{
    // With the left hand in front this gives 61 for the left and 30 for the right; without a front
    // hand both get 50.
    const auto orderOf = [&](Hand hand) {
        if (!frontHand)
            return IDLE_ANIMATION_ITEM_SORTING_ORDER;
        return hand == frontHand ? THINKING_ANIMATION_ITEM_SORTING_ORDER_MAIN
                                 : THINKING_ANIMATION_ITEM_SORTING_ORDER_OFF;
    };
    leftHandSortingGroup->SetOrder(orderOf(Hand::LeftHand));
    rightHandSortingGroup->SetOrder(orderOf(Hand::RightHand));
}

void DiziVediruRobotController::OnHandItemChanged(Hand hand, ItemBase* item)
{
    if (!isRoomRestored)
        return;
    // Must come before the reaction. If the doze were still marked as running, the SetRobotState
    // call that UpdateScreenColors can make would fade out the clip that the reaction has just
    // started.
    CancelTiredSequence();
    // A hand is queued at most once, at the place of its latest change. A hand that has been
    // emptied leaves the queue and gets no answer.
    std::erase(unansweredHands, hand);
    if (item)
        unansweredHands.push_back(hand);
    ReactToNextItem();
    UpdateScreenColors();
}

/// One at a time: a second sequence would cut the first short, and leave a card or a client disabled for good.
void DiziVediruRobotController::ReactToNextItem()
{
    if (isAnimationPlaying || unansweredHands.empty())
        return;
    const Hand hand = unansweredHands.front();
    std::erase(unansweredHands, hand);
    // Read now and not when the hand was queued, so the answer fits what the hand holds at this
    // moment.
    ItemBase* item = HandOf(hand).GetCurrentItem();
    if (!item)
        return;
    if (const auto* card = item->GetActionOfType<ActionGlamRobotCardProvide>()) {
        // Keeps the card from being used while a clip handles it. ThrowCardBack lifts this on
        // "item_drop", and InsertCard on "card_insert".
        item->AddDisableState(ItemDisableType::DisableBoth, *this);
        if (card->RobotType() == glamRobotType)
            Learn(hand, *item);
        else
            ThrowCardBack(hand, *item);
    } else if (ToolIn(hand)) {
        AcceptTool(hand);
    } else {
        // An item that is neither card nor tool gets just the head shake and stays in the hand.
        ShakeHead(hand, IsLeft(hand) ? THINKING_WRONG_ITEM_LEFT : THINKING_WRONG_ITEM_RIGHT);
    }
}

void DiziVediruRobotController::AcceptTool(Hand hand)
{
    PlaySound(Sound::SFX_RobotItemCorrectNod);
    // Sets the busy flag before the other spray is removed below, so a hand change reported by
    // that removal cannot start a second reaction.
    PlayBlocking(ITEM_CORRECT_ANIMATION);
    if (!HoldsSpray(hand))
        return;
    // The newest spray wins. With one in the right hand and another put into the left, the right
    // one is dropped, and GetCurrentHairsprayColorPalette then finds the new colour.
    if (const Hand other = IsLeft(hand) ? Hand::RightHand : Hand::LeftHand; HoldsSpray(other))
        HandOf(other).RemoveCurrentItem(0);
    RuvuDiverAnalytics::ReportRepeatedUse(glamRobotType == GlamRobotType::Barber
                                              ? Stats::GAVE_HAIR_COLOR_SPRAY_TO_BEARD_ROBOT
                                              : Stats::GAVE_HAIR_COLOR_SPRAY_TO_HAIR_ROBOT);
}

// Items that the robot cannot use

DiziVediruRobotController::Clip DiziVediruRobotController::ShakeHead(Hand hand, std::string_view clip)
{
    if (IsLeft(hand)) // the right hand comes to the front on an event of its clip
        SetHandSortingOrder(hand);
    PlaySound(Sound::SFX_RobotThinkingWrongItem);
    // When the clip ends, PlayBlocking enters a state with the busy flag cleared, and that puts
    // both hands back to the usual order.
    Clip entry = PlayBlocking(clip);
    entry->OnEvent.Add(this, &DiziVediruRobotController::OnThinkingEvent);
    return entry;
}

void DiziVediruRobotController::OnThinkingEvent(TrackEntry&, const std::string& event)
{
    // Clip events move the hands between the layers: the first puts both on the usual order, the
    // second brings the right hand to the front.
    if (event == "hand_change")
        SetHandSortingOrder({});
    else if (event == "hand_change_right")
        SetHandSortingOrder(Hand::RightHand);
}

void DiziVediruRobotController::ThrowCardBack(Hand hand, ItemBase& card)
{
    const Clip entry = ShakeHead(hand, IsLeft(hand) ? WRONG_CARD_THROW_LEFT : WRONG_CARD_THROW_RIGHT);
    // Added beside the handler from ShakeHead, so this clip both swaps the hands and drops the
    // card. The card is held by a Ref and tested, as it may be gone when the event fires.
    entry->OnEvent.Add(this, [this, hand, card = engine::Ref(card)](TrackEntry&, const std::string& event) {
        if (event != "item_drop" || !card)
            return;
        PlaySound(Sound::SFX_RobotThinkingWrongItemthrow);
        card->RemoveDisableState(*this);
        // The offset points inwards from either side: +3 for the left hand, -3 for the right.
        HandOf(hand).RemoveCurrentItem(IsLeft(hand) ? WRONG_ITEM_THROW_X_OFFSET : -WRONG_ITEM_THROW_X_OFFSET);
    });
}

// Learning

void DiziVediruRobotController::Learn(Hand hand, ItemBase& card)
{
    // Entered before the busy flag is set, so that SetRobotState still resets the hand order, and
    // before the clip starts, so that cancelling a doze cannot fade it out.
    SetRobotState(GlamRobotState::Learning);
    RuvuDiverAnalytics::ReportSecret(Stats::GAVE_CARD_TO_ROBOT_PREFIX +
                                     card.GetActionOfType<ActionGlamRobotCardProvide>()->HairstyleName() +
                                     (glamRobotType == GlamRobotType::Barber ? Stats::GAVE_CARD_TO_BEARD_ROBOT_POSTFIX
                                                                             : Stats::GAVE_CARD_TO_HAIR_ROBOT_POSTFIX));
    SetBusy(true);
    chairPlacement->BlockInteraction = true; // until the next idle
    glamRobotDisplayController->DisableScreen();
    PlaySound(Sound::SFX_RobotLearning);
    // Plain Play instead of PlayBlocking, because this sequence ends on the clip's "face_off"
    // event. FinishLearning then clears the busy flag itself.
    const Clip entry = Play(IsLeft(hand) ? LEARNING_ANIMATION_LEFT : LEARNING_ANIMATION_RIGHT);
    entry->OnEvent.Add(this, [this, hand, card = engine::Ref(card)](TrackEntry&, const std::string& event) {
        if (event == "card_insert" && card)
            InsertCard(hand, *card);
        else if (event == "face_off")
            FinishLearning();
    });
}

void DiziVediruRobotController::InsertCard(Hand hand, ItemBase& card)
{
    card.RemoveDisableState(*this); // also from a card that has left the hand, or nobody could pick it up
    // A card that is no longer in this hand stays where it is. The slot then remains empty, and
    // FinishLearning unlocks nothing.
    if (HandOf(hand).GetCurrentItem() != &card)
        return;
    card.GetOrderController()->ResetOrder(card); // takes it out of the hand
    card.StartInteractionFromOutside(*cardPlacement);
    // Locked once more, now in the slot, where it stays until FinishLearning destroys it.
    card.AddDisableState(ItemDisableType::DisableBoth, *this);
}

void DiziVediruRobotController::FinishLearning()
{
    // Has to come first: while the robot is busy, PlayIdleAnimations returns before it frees the
    // chair, and ReactToNextItem answers nobody.
    SetBusy(false);
    const ItemsContainer& slot = *cardPlacement->GetItemsContainer();
    ItemBase* item = slot.HasItemsInside() ? slot.GetItems().front().Get() : nullptr;
    const auto* card = item ? item->GetActionOfType<ActionGlamRobotCardProvide>() : nullptr;
    if (card)
        glamRobotDisplayController->UnlockHairstyleWithoutRebuild(card->HairstyleName());
    else
        engine::LogError("Not a card in card placement spot");
    if (item)
        item->DestroyItem(true, true); // at the end of the frame
    SetRobotState(GlamRobotState::Interfacing);
    // The card can still be read here, since its destruction waits for the end of the frame.
    if (card)
        glamRobotDisplayController->ScrollToHairstyle(card->HairstyleName());
    // Last, because it may start another blocking clip, which the idle loop begun by the state
    // change would otherwise replace.
    ReactToNextItem();
}

} // namespace VidorudIvode
