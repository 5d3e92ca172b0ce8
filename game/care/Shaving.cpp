/*
 * Moves shaving foam from a brush to an avatar. The blob on the brush is an item in a container,
 * while the foam that the avatar wears is a separate catalogue entry, so lathering puts on the one
 * and destroys the other. The avatar's side asks the brush whether it is ready, waits for its
 * delay and then makes the exchange.
 */
#include "game/care/Shaving.h"

#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemIDMapper.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void ActionShavingBrush::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("shavingFoamItemRef", shavingFoamItemRef);
    f("FoamItem", foamItem);
    f("Delay", delay);
    f("itemContainer", itemContainer);
}

void ActionShavingBrush::Validate()
{
    FlagAction::Validate();
    // GetFoamItem uses both references without a check, so neither may be missing.
    AutoSerializerItems::Require(shavingFoamItemRef, *this, "shavingFoamItemRef");
    AutoSerializerItems::Require(itemContainer, *this, "itemContainer");
}

ItemBase* ActionShavingBrush::GetFoamItem() const
{
    return shavingFoamItemRef->GetMatchingItemFromContainer(*itemContainer);
}

bool ActionShavingBrush::CanInteractWith(ItemBase& other) const
{
    const ItemBase* blob = GetFoamItem();
    // A brush without a blob has nothing to give, and a blob that holds items itself is refused as
    // well.
    return other.HasActionOfType<ActionShavingBrushReceive>() && blob && !blob->HasItemsInsideContainer();
}

// The avatar's side

void ActionShavingBrushReceive::Fields(engine::FieldVisitor& f)
{
    CareReceiver::Fields(f);
    f("receivingItemCategories", receivingItemCategories);
}

bool ActionShavingBrushReceive::CanInteractWith(ItemBase& other) const
{
    const auto* brush = other.GetActionOfType<ActionShavingBrush>();
    // The brush's own test is reused here, so both sides agree on when it is ready.
    return !other.IsAvatar() && !selfItem->IsDragging() && brush && brush->CanInteractWith(*selfItem);
}

void ActionShavingBrushReceive::StartAction(ItemBase& other)
{
    const auto* brush = other.GetActionOfType<ActionShavingBrush>();
    if (!brush)
        return;
    if (brush->Delay() <= 0)
        return Lather(*brush);
    Schedule(other, brush->Delay(), engine::kWhite, [this, brush](ItemBase&) { Lather(*brush); });
}

void ActionShavingBrushReceive::Lather(const ActionShavingBrush& brush) const
{
    ItemBaseSO* foam = brush.FoamItem();
    // TryPutOn stands last, so it is reached only with foam of an accepted category. If any of the
    // three tests fails, the blob stays on the brush and there is neither sound nor particles.
    if (!foam || !foam->IsCategory(receivingItemCategories) || !TryPutOn(*foam))
        return;
    PlayMakeupSound(foam->GetCategory(), *this);
    // Looked up now and not at the contact, because the delay may lie between the two.
    if (ItemBase* blob = brush.GetFoamItem())
        blob->DestroyItem(true, true);
    PlayApplyParticles(std::nullopt);
}

} // namespace VidorudIvode
