/*
 * Holds one card at a time and changes how its picture looks while it is inserted. Created
 * subscribes two handlers to the slot's container, and those drive the rest. The placed handler
 * saves the picture's rotation and size before it overwrites them and locks the card; the removed
 * handler lifts the lock and puts the saved values back.
 */
#include "game/placement/targets/PlacementActionCreditCard.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/FlagActions.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

#include <utility>

using engine::Ref;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

void PlacementActionCreditCard::Fields(engine::FieldVisitor& f)
{
    PlacementSlotBase::Fields(f);
    f("cardOnPlacedRotation", cardOnPlacedRotation);
    f("cardDrawSize", cardDrawSize);
}

void PlacementActionCreditCard::Created()
{
    PlacementSlotBase::Created();
    GetItemsContainer()->OnItemRemoved.Add(this, &PlacementActionCreditCard::OnCardRemovedAction);
    GetItemsContainer()->OnItemPlaced.Add(this, &PlacementActionCreditCard::OnCardPlacedAction);
}

bool PlacementActionCreditCard::CanInteractWith(ItemBase& item) const
{
    return item.HasActionOfType<ActionCreditCardProvider>() && IsEmpty() && PlacementSlotBase::CanInteractWith(item);
}

void PlacementActionCreditCard::OnCardPlacedAction(ItemBase& item)
{
    item.DropStackedItems();
    const auto* card = item.GetActionOfType<ActionCreditCardProvider>();
    insertedVisual = card ? card->CardVisual() : nullptr;
    if (insertedVisual) {
        // Saved in local angles although the inserted pose is set in world angles: the picture
        // turns the same way whatever its parents' rotation, and later returns to its own angle
        // within the card.
        originalRotation = insertedVisual->GetTransform().LocalAngles();
        originalCardDrawSize = insertedVisual->Size();
        insertedVisual->GetTransform().SetAngles(cardOnPlacedRotation);
        insertedVisual->SetSize(cardDrawSize);
    }
    item.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    SoundSystem::PlayAt(AudioClipName::SFX_AtmCardInsert, *this);
}

void PlacementActionCreditCard::OnCardRemovedAction(ItemBase& item)
{
    item.RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
    // Emptying the field as it is read keeps a later removal from restoring an old picture. It is
    // also null for a card without a picture.
    if (const Ref<engine::SpriteRenderer> visual = std::exchange(insertedVisual, nullptr)) {
        visual->GetTransform().SetLocalAngles(originalRotation);
        visual->SetSize(originalCardDrawSize);
    }
    SoundSystem::PlayAt(AudioClipName::SFX_AtmCardTakeOut, *this);
}

} // namespace VidorudIvode
