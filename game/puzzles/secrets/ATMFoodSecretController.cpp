/*
 * Passes food from the slot to the hand. The container's first event blocks the hand and disables
 * the food, the second attaches the food to the hand and sends the hand away, and the callback
 * after that move destroys the food.
 */
#include "game/puzzles/secrets/ATMFoodSecretController.h"

#include "engine/core/Delegate.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/analytics/Discoveries.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/contact/ContactReactions.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Ref;

namespace VidorudIvode {

void ATMFoodSecretController::Fields(engine::FieldVisitor& f)
{
    f("container", container);
    f("actionAppear", actionAppear);
    f("handTransform", handTransform);
}

void ATMFoodSecretController::Created()
{
    container->OnItemPlacementStart.Add(this, &ATMFoodSecretController::OnPlacementStart);
    container->OnItemPlaced.Add(this, &ATMFoodSecretController::OnFoodPlaced);
}

void ATMFoodSecretController::OnPlacementStart(ItemBase& food, bool)
{
    // Stays set until OnHandHidden, so the hand is blocked for the whole exchange.
    actionAppear->BlockInteraction = true;
    food.AddDisableState(ItemDisableType::DisableBoth, GetObject());
}

void ATMFoodSecretController::OnFoodPlaced(ItemBase& food)
{
    food.DropStackedItems();
    food.GetObject().SetParent(handTransform.Get());
    actionAppear->HideObject(engine::Delegate<>(this, &ATMFoodSecretController::OnHandHidden));
    RuvuDiverAnalytics::ReportRepeatedUse("gave_food_to_ATM");
}

/// Takes all that is in the slot: a second food replaces the first one's move, and its callback.
void ATMFoodSecretController::OnHandHidden()
{
    // Works on a copy, since destroying an item may change the container, and skips refs that are
    // null.
    for (const Ref<ItemBase>& food : container->GetItemsCopy())
        if (food)
            food->DestroyItem(true, true);
    actionAppear->BlockInteraction = false;
}

} // namespace VidorudIvode
