/*
 * Puts a catalogue item on an avatar, takes categories off, or does both in one use. The
 * receiver's StartAction first offers the tool to the hand animation; otherwise SetDressupItem
 * runs, at once or after the provider's delay. That method adds through AddDressUpItem and then
 * removes through RemoveItems, and these two also save what they change. A single-use tool is
 * destroyed through TryUseUp, after its colours and categories have been used.
 */
#include "game/care/DressUpItemActions.h"

#include "engine/reflection/Fields.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/people/SavableAvatar.h"
#include "game/people/hands/HandPlacement.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentHandlerTempData.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/people/outfits/records/RemovedCategoriesData.h"

#include <algorithm>
#include <array>

namespace VidorudIvode {

namespace {

constexpr std::array kWipedCategories = {Category::Eyeshadow, Category::Face_Paint, Category::Mouth};

// Counts as a use of wipes only if the tool removes all of kWipedCategories: one that removes just
// Mouth and Eyeshadow is not reported. The gate then closes, so further uses go unreported while
// it stays closed.
void TrackWipes(ActionDressUpItemProvide& provider)
{
    TrackOnceHelper& gate = provider.GetTrackOnceHelper();
    const auto isRemoved = [&](Category category) {
        return std::ranges::count(provider.CategoriesToRemove(), category) > 0;
    };
    if (gate.CanTrackAnalytics() && std::ranges::all_of(kWipedCategories, isRemoved)) {
        RuvuDiverAnalytics::ReportRepeatedUse(RuvuDiverAnalytics::Stats::USED_MAKEUP_WIPES);
        gate.DisableTracking();
    }
}

} // namespace

void ActionDressUpItemProvide::Fields(engine::FieldVisitor& f)
{
    CareProvider::Fields(f);
    f("dressupItem", dressupItem);
    f("colorPalettes", colorPalettes);
    f("delay", delay);
    f("categoriesToRemove", categoriesToRemove);
    f("DestroyOnUse", destroyOnUse);
    f("BlockInteraction", BlockInteraction);
}

bool ActionDressUpItemProvide::CanInteractWith(ItemBase& other) const
{
    return IsCarried() && !BlockInteraction && other.HasActionOfType<ActionDressUpItemReceive>();
}

void ActionDressUpItemProvide::TryUseUp() const
{
    // One use can get here twice, from AddDressUpItem and again after the removals. The check on
    // the destroy callback keeps a destruction that is under way from being started again.
    if (ItemBase& item = *selfItem; destroyOnUse && !item.DestroyCallbackAdded()) {
        item.SetIsBeingDestroyed();
        item.DestroyItem(true, true);
    }
}

// The avatar's side

void ActionDressUpItemReceive::Fields(engine::FieldVisitor& f)
{
    CareReceiver::Fields(f);
    f("receivingItemCategories", receivingItemCategories);
    f("avatarItemsController", avatarItemsController);
    f("handPlacement", handPlacement);
}

bool ActionDressUpItemReceive::ContainsCategory(Category category) const
{
    return std::ranges::count(receivingItemCategories, category) > 0;
}

bool ActionDressUpItemReceive::CanInteractWith(ItemBase& other) const
{
    const auto* provider = other.GetActionOfType<ActionDressUpItemProvide>();
    if (other.IsAvatar() || selfItem->CurrentStateController || !provider || provider->BlockInteraction)
        return false;
    const ItemBaseSO* item = provider->DressUpItem();
    // Beard foam is accepted only when tool and avatar share the same activate time. Other items,
    // and tools that only remove, skip this test.
    return !item || item->GetCategory() != Category::Beard_Foam || provider->GetActivateTime() == GetActivateTime();
}

void ActionDressUpItemReceive::StartAction(ItemBase& other)
{
    auto* provider = other.GetActionOfType<ActionDressUpItemProvide>();
    // The order matters: TryUseByHand changes what the avatar holds, so it must come last, after a
    // pending change or a missing provider has ended the attempt.
    if (RefuseWhilePending() || !provider || TryUseByHand(other))
        return;
    if (provider->Delay() <= 0)
        return SetDressupItem(*provider);
    // White stands in when the palettes give no colour, so a tint from an earlier tool does not
    // linger on the particles.
    Schedule(other, provider->Delay(), ParticleColorOf(provider->ColorPalettes()).value_or(engine::kWhite),
             [this, provider](ItemBase&) { SetDressupItem(*provider); });
}

// True means that the animation has taken over and the caller must not apply the change itself.
// The left arm is emptied before the animation starts. Without both references, or without a
// fitting animation, nothing is touched.
bool ActionDressUpItemReceive::TryUseByHand(ItemBase& other) const
{
    if (!handPlacement || !avatarItemsController ||
        !avatarItemsController->GetAnimationDataWithSetting<AnimationSettingPlayOnDressupAction>(other))
        return false;
    avatarItemsController->RemoveItemsFromHand(AnimatedBodyPart::LeftArm);
    handPlacement->PlayItemAnimationWithSetting<AnimationSettingPlayOnDressupAction>(other);
    return true;
}

void ActionDressUpItemReceive::SetDressupItem(ActionDressUpItemProvide& provider)
{
    if (ItemBaseSO* item = provider.DressUpItem()) {
        // An item for the wrong age group ends the whole use, so the categories that the tool
        // would remove stay on too.
        if (!AttachmentHandlerCustomizationSceneExtensions::IsCompatibleAgeCategory(*attachmentsHandler, item))
            return;
        AddDressUpItem(provider, item);
        if (ContainsCategory(item->GetCategory()))
            provider.TrackColorChange(item->GetCategory());
    }
    if (provider.CategoriesToRemove().empty())
        return;
    RemoveItems(provider.CategoriesToRemove());
    TrackWipes(provider);
    provider.TryUseUp();
}

void ActionDressUpItemReceive::AddDressUpItem(ActionDressUpItemProvide& provider, ItemBaseSO* item)
{
    if (!item || !ContainsCategory(item->GetCategory()))
        return;
    const std::string avatarID = selfItem->InstanceID();
    PlayMakeupSound(item->GetCategory(), provider);
    // Saved only when newly put on. An item already worn skips this and just takes the new colours
    // below, as when the same lipstick is used again with another palette.
    if (TryPutOn(*item))
        AvatarStylingDataManager::SaveAddedDressUpItem(avatarID, *item, false, true);
    AttachmentHandlerExtensions::SetItemColor(*attachmentsHandler, item->GetCategory(),
                                              ToPointers(provider.ColorPalettes()), avatarID);
    if (const auto* avatar = selfItem->Get<SavableAvatar>(); avatar && GetActivateTime() == ActivateTime::OnDragFinish)
        avatar->ItemController()->IgnoreRemovalOf(*provider.SelfItem());
    PlayApplyParticles(ParticleColorOf(provider.ColorPalettes()).value_or(engine::kWhite));
    // Comes last, because the sound, the colours and the particles above all read from the
    // provider.
    provider.TryUseUp();
}

// Each category goes one of three ways. With Mouth, Brows and Eyeshadow, the original mouth is
// restored, the brows stay on and lose their colour, and the eyeshadow is taken off if one is
// worn.
void ActionDressUpItemReceive::RemoveItems(const std::vector<Category>& categories)
{
    const std::string avatarID = selfItem->InstanceID();
    for (const Category category : categories)
        if (category == Category::Mouth || category == Category::Eyes)
            RestoreOriginalItem(category);
        else if (category == Category::Eyelashes || category == Category::Brows)
            AttachmentHandlerExtensions::ResetItemColorToDefault(*attachmentsHandler, category, avatarID);
        else if (attachmentsHandler->IsItemSelected(category)) {
            RemovedCategoriesData::OnCategoryItemRemoved(category, avatarID); // it may belong to the saved outfit
            attachmentsHandler->RemoveCurrentItem(category);
        }
    // One refresh after the loop covers all the removals. The saved additions are then deleted for
    // the whole list, including categories that were restored or only lost their colour, so that
    // old changes do not remain on record.
    attachmentsHandler->RefreshSkeleton();
    AvatarStylingDataManager::TryDeleteAddedItemsByCategory(avatarID, categories);
}

void ActionDressUpItemReceive::RestoreOriginalItem(Category category) const
{
    const AttachmentHandlerTempData* cache = attachmentsHandler->TempData();
    ItemBaseSO* original = cache ? cache->GetOriginalItem(category) : nullptr;
    // Without a cached original, what is worn stays on, since removing it would leave the category
    // empty.
    if (!original)
        return;
    // The cached item is the worn copy, which a lipstick may have recoloured: the saved outfit has the true colours.
    const auto outfit = AttachmentHandlerExtensions::LoadDefaultItems(selfItem->InstanceID());
    const auto own = std::ranges::find(outfit, original->GetItemID(), &DressUpItemData::itemID);
    // If the saved outfit has no entry with this item id, the colours of the cached copy are used
    // after all.
    const DressUpItemData colors = own == outfit.end() ? DressUpItemData::Of(*original) : *own;
    attachmentsHandler->RemoveCurrentItem(category);
    attachmentsHandler->SetItem(original, {.dressUpItemData = &colors});
}

} // namespace VidorudIvode
