/*
 * Keeps the balance of a cash machine and drives its screen. Payouts and deposits both end in
 * ChangeBalance, which saves the new amount, refreshes the text and the payout block through
 * ApplyBalance, and shows the number. The screen moves between an idle channel, the balance and a
 * no-money animation. ShowBalance returns to the idle channel after a delay, and PlayIdleChannel
 * then restarts itself at the end of each animation.
 */
#include "game/shops/ATMMachineController.h"

#include "engine/core/Delegate.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/text/Text.h"
#include "engine/time/Tween.h"
#include "game/animation/AnimationsController.h"
#include "game/core/records/RecordFiles.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/items/ItemDraggable.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/RevertibleData.h"

#include <ranges>

namespace VidorudIvode {

namespace {

constexpr int DEFAULT_MONEY_AMOUNT = 10;
constexpr float RANDOMIZE_VIEW_DELAY_DURATION = 3;
constexpr const char* CARD_MONEY_AMOUNT = "atm_money_amount";
constexpr const char* ATM_SCREEN_COIN_ANIM_NAME = "atm_screen_channel_01";
constexpr const char* ATM_SCREEN_CARD_ANIM_NAME = "atm_screen_channel_02";
constexpr const char* ATM_SCREEN_NO_MONEY_ANIM_NAME = "atm_screen_no_money";

} // namespace

void ATMMachineController::Fields(engine::FieldVisitor& f)
{
    f("cashSpawnAction", cashSpawnAction);
    f("cashSpawnClickHandler", cashSpawnClickHandler);
    f("destroyCashContainer", destroyCashContainer);
    f("creditCardPlacementContainer", creditCardPlacementContainer);
    f("atmScreenAnimController", atmScreenAnimController);
    f("moneyAmountText", moneyAmountText);
    f("colorHasBalance", colorHasBalance);
    f("colorEmptyBalance", colorEmptyBalance);
    f("objectMoveAnim", objectMoveAnim);
    f.Getter("Balance", this, &ATMMachineController::Balance);
}

void ATMMachineController::Created()
{
    creditCardPlacementContainer->OnItemPlaced.Add(this, [this](ItemBase&) { ShowBalance(); });
    creditCardPlacementContainer->OnItemRemoved.Add(this, [this](ItemBase&) { ShowBalance(); });
    destroyCashContainer->OnItemPlaced.Add(this, &ATMMachineController::OnMoneyPlaced);
    cashSpawnAction->OnItemSpawnAction.Add(this, [this](ItemDraggable&) { ChangeBalance(-1); });
    cashSpawnClickHandler->OnClick.Add(this, &ATMMachineController::OnCashButtonClick);
}

void ATMMachineController::Started()
{
    // Loading goes through ApplyBalance and not ChangeBalance, so it neither writes the record
    // again nor brings up the number.
    currentMoneyAmount = RecordFiles::WholeValue(CARD_MONEY_AMOUNT, DEFAULT_MONEY_AMOUNT);
    ApplyBalance();
    PlayIdleChannel();
}

/// Raised before the payout action runs.
void ATMMachineController::OnCashButtonClick()
{
    // ApplyBalance sets this flag when the balance is below 1. With 1 note left the click passes
    // here, the spawned note takes the balance to 0, and the next click gets the no-money
    // animation.
    if (!cashSpawnAction->BlockInteraction)
        return;
    // A pending return to the idle channel would otherwise cut the no-money animation short.
    engine::Tween::Cancel(delayTweenId);
    moneyAmountText->GetObject().SetActive(false);
    atmScreenAnimController->SetAnimation(ATM_SCREEN_NO_MONEY_ANIM_NAME, 0)
        .SetOnComplete(this, [this](engine::TrackEntry&) { ShowBalance(); });
}

void ATMMachineController::OnMoneyPlaced(ItemBase& item)
{
    // The money is disabled before the slot starts to move, and it is counted later, in Swallow,
    // when the animation has ended.
    for (ItemBase* money : item.GetItemStackOfType<ActionMoneyProvider>())
        money->AddDisableState(ItemDisableType::DisableBoth, *this);
    objectMoveAnim->AnimateToTarget(engine::Delegate<>(this, &ATMMachineController::Swallow));
}

/// Counts what is in the slot by now, so that no note is both credited and kept.
void ATMMachineController::Swallow()
{
    // Puts the slot back to its starting pose, ready to draw in the next deposit.
    objectMoveAnim->SetToInitial();
    int sum = 0;
    // DestroyItem can change what the container holds, so the loop runs over a copy of its list.
    for (const engine::Ref<ItemBase>& item : destroyCashContainer->GetItemsCopy()) {
        const std::vector<ItemBase*> stack = item->GetItemStackOfType<ActionMoneyProvider>();
        for (ItemBase* money : std::views::reverse(stack))
            if (const auto* value = money->GetActionOfType<ActionMoneyProvider>()) {
                // The value is read before the item is destroyed. The whole deposit is summed
                // first, so it is saved and shown once: a balance of 3 with notes of 5 and 10
                // becomes 18 in one step.
                sum += value->MoneyAmount();
                money->DestroyItem(true, true);
            }
    }
    ChangeBalance(sum);
}

void ATMMachineController::ChangeBalance(int amount)
{
    currentMoneyAmount += amount;
    RevertibleData::SetIntWithScene(CARD_MONEY_AMOUNT, currentMoneyAmount);
    ApplyBalance();
    ShowBalance();
}

void ATMMachineController::ApplyBalance()
{
    const bool isEmpty = currentMoneyAmount < 1;
    cashSpawnAction->BlockInteraction = isEmpty;
    moneyAmountText->SetText(std::to_string(currentMoneyAmount));
    moneyAmountText->SetColor(isEmpty ? colorEmptyBalance : colorHasBalance);
}

void ATMMachineController::ShowBalance()
{
    atmScreenAnimController->SetEmptyAnimation(0);
    moneyAmountText->GetObject().SetActive(true);
    // Restarts the delay, so that the number stays for the full 3 seconds after the latest change,
    // and an earlier timer cannot hide it.
    engine::Tween::Cancel(delayTweenId);
    delayTweenId = engine::Tween::Call(*this, RANDOMIZE_VIEW_DELAY_DURATION, [this] { PlayIdleChannel(); });
}

void ATMMachineController::PlayIdleChannel()
{
    moneyAmountText->GetObject().SetActive(false);
    // With a card inserted no random number is drawn and the coin channel plays. Without one, a
    // draw of 1 picks the card channel. The choice is made anew each time the animation completes.
    const bool asksForCard = !creditCardPlacementContainer->HasItemsInside() && engine::Random::Whole(1, 3) == 1;
    atmScreenAnimController->SetAnimation(asksForCard ? ATM_SCREEN_CARD_ANIM_NAME : ATM_SCREEN_COIN_ANIM_NAME, 0)
        .SetOnComplete(this, [this](engine::TrackEntry&) { PlayIdleChannel(); });
}

} // namespace VidorudIvode
