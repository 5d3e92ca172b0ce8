/*
 * Carries out the moments in an animation at which an avatar's look or a held brush changes. Each
 * Execute finds a providing action on an item and hands it to a matching receiving action, on the
 * avatar or, for the brush colour, on another held item. If one side is missing, nothing is
 * changed. EventAddDressUpItem tries its handlers in turn, and each reports by its result whether
 * the next should have a go.
 */
#include "game/care/CareEvents.h"

#include "engine/core/Log.h"
#include "game/care/DressUpColorActions.h"
#include "game/care/DressUpItemActions.h"
#include "game/care/MakeupBrush.h"
#include "game/care/Shaving.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/animation/events/ItemParts.h"
#include "game/people/clothes/ActionStylingItemProvider.h"
#include "game/people/clothes/ActionStylingItemReceiver.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

namespace VidorudIvode {

namespace {

bool TryApplyShavingBrush(ItemBase& item, ItemBase& avatar)
{
    const auto* brush = item.GetActionOfType<ActionShavingBrush>();
    // The check must let through only avatars with an ActionShavingBrushReceive, since that action
    // is used below without a null test.
    if (!brush || !brush->CanInteractWith(avatar))
        return false;
    avatar.GetActionOfType<ActionShavingBrushReceive>()->StartAction(item);
    return true;
}

void TryApplyGarment(const ItemBase& item, const ItemBase& avatar)
{
    // Offers the garment to the avatar's receivers in order until one accepts. If none does,
    // nothing is reported, because this is the last attempt.
    if (auto* provider = item.GetActionOfType<ActionStylingItemProvider>())
        for (auto* receiver : avatar.GetActionsOfType<ActionStylingItemReceiver>())
            if (receiver->TryStartActionFromAnimation(*provider))
                return;
}

template <class T>
T* LastActionOf(const std::vector<ItemBase*>& items)
{
    // If several items have the action, the one latest in the list wins; null means that none has
    // it.
    T* last = nullptr;
    for (const ItemBase* item : items)
        if (T* action = item->GetActionOfType<T>())
            last = action;
    return last;
}

} // namespace

void EventAddDressUpItem::Execute(AnimationData& data)
{
    ItemBase* item = GetItemBase(data);
    if (!item)
        return engine::LogInfo("ApplyDressUpItem, _data.ItemBase is null");
    ItemBase& avatar = *Avatar().GetItemBase();
    // The order sets the priority, and at most one handler takes effect. Only makeup and the brush
    // end the item animation's loop; shaving foam and garments don't touch it.
    if (TryApplyProvider(*item, avatar) || TryApplyBrush(*item, avatar))
        animationEventsController.DisableLoopForItemAnimation();
    else if (!TryApplyShavingBrush(*item, avatar))
        TryApplyGarment(*item, avatar);
}

template <class T>
T* EventAddDressUpItem::FindAction(const ItemBase& item) const
{
    // The item's own action comes first, so a spawned item counts only where the animated one
    // lacks the action.
    T* own = item.GetActionOfType<T>();
    return own ? own : ActionOf<T>(animationEventsController.SpawnedDestroyableItem());
}

bool EventAddDressUpItem::TryApplyProvider(const ItemBase& item, const ItemBase& avatar) const
{
    auto* provider = FindAction<ActionDressUpItemProvide>(item);
    if (!provider)
        return false;
    ItemBaseSO* worn = provider->DressUpItem();
    if (!worn) {
        engine::LogInfo("ApplyDressUpItem, dressUpItemProvider.DressUpItem is null");
        // Returning false is not final: Execute goes on to try the item as a brush, as shaving
        // foam and as a garment.
        return false;
    }
    // The first receiver that handles the category gets the item, and the others aren't asked.
    for (auto* receiver : avatar.GetActionsOfType<ActionDressUpItemReceive>())
        if (receiver->ContainsCategory(worn->GetCategory())) {
            receiver->AddDressUpItem(*provider, worn);
            return true;
        }
    return false;
}

bool EventAddDressUpItem::TryApplyBrush(const ItemBase& item, const ItemBase& avatar) const
{
    const auto* brush = FindAction<ActionMakeupBrushProvide>(item);
    auto* receiver = avatar.GetActionOfType<ActionDressUpBrushReceive>();
    if (!brush || !receiver)
        return false;
    // Passes the brush's own item, which can be the spawned one and not the item given to this
    // method.
    receiver->StartAction(*brush->SelfItem());
    return true;
}

void EventRemoveDressUpItem::Execute(AnimationData& data)
{
    const ItemBase* item = animationEventsController.GetItemBase(data);
    if (!item)
        return engine::LogInfo("RemoveDressUpItem: the animation has no item");
    const auto* provider = item->GetActionOfType<ActionDressUpItemProvide>();
    // Both sides are needed. Unlike a missing item, a missing action is not logged.
    if (auto* receiver = Avatar().GetItemBase()->GetActionOfType<ActionDressUpItemReceive>(); provider && receiver)
        receiver->RemoveItems(provider->CategoriesToRemove());
}

void EventApplyColor::Execute(AnimationData& data)
{
    const auto* provider = ActionOf<ActionDressUpItemColorProvide>(animationEventsController.GetItemBase(data));
    if (!provider)
        return engine::LogInfo("ApplyColor: the animation has no item that colours");
    // The colour goes to all colour receivers of the avatar, whereas a makeup item goes to just
    // one.
    for (auto* receiver : Avatar().GetItemBase()->GetActionsOfType<ActionDressUpItemColorReceive>())
        receiver->ChangeDressUpItemColor(*provider);
    animationEventsController.DisableLoopForItemAnimation();
}

void EventSetBrushColor::Execute(AnimationData&)
{
    // The roles follow from the items' actions and not from the hands, so either hand may hold the
    // brush. With only a brush or only a box, nothing happens.
    const std::vector<ItemBase*> held = Hands().GetHeldItems();
    auto* brush = LastActionOf<ActionMakeupBrushItemReceive>(held);
    if (const auto* box = LastActionOf<ActionMakeupBrushItemProvide>(held); brush && box)
        brush->SetupItem(box->DressUpItem(), box->Palettes());
}

} // namespace VidorudIvode
