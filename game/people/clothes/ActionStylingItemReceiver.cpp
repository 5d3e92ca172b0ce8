/*
 * Dresses an avatar in a garment that is dropped on it or brought by an animation, and lets the
 * pieces it replaces fall beside the avatar. Both ways in test Accepts and then share Dress. Dress
 * collects the replaced pieces while the outfit still holds them, changes the outfit, uses up the
 * loose garment, drops the old pieces where it lay and then records what was added. The styling
 * and category records are keyed by the avatar's instance ID and have to follow the outfit, so a
 * change to the order in Dress needs care.
 */
#include "game/people/clothes/ActionStylingItemReceiver.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/Affine2.h"
#include "game/people/SavableAvatar.h"
#include "game/people/clothes/ActionStylingItemProvider.h"
#include "game/people/clothes/ActionStylingItemReceiverExtentions.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/people/outfits/records/DefaultClothesData.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "game/people/outfits/records/RemovedCategoriesData.h"
#include "game/saving/SavableItemLoader.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <cmath>

using engine::Random;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float DROP_OFFSET = 3.5f; // downwards
constexpr float kDropAside = 2.5f;
constexpr float kLowestBelowFeet = 2;
constexpr float kScatter = 0.5f;

Vec2 RandomInUnitDisc()
{
    // The root spreads the points evenly over the area. A draw of 0.25 gives radius 0.5, and a
    // quarter of the disc does lie within that radius; without the root, half the points would
    // crowd in there.
    const float radius = std::sqrt(Random::Number(0, 1));
    return engine::Affine2::From({}, Random::Number(0, 360), {1, 1}).Point({radius, 0});
}

/// Also in its shade, which a child may have chosen.
bool IsSame(ItemBaseSO& garment, ItemBaseSO& byDefault)
{
    return garment.GetItemID() == byDefault.GetItemID() &&
           !DressUpItemData::Of(garment).HasChanges(DressUpItemData::Of(byDefault));
}

} // namespace

void ActionStylingItemReceiver::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("receivingItemCategories", receivingItemCategories);
}

SavableAvatar& ActionStylingItemReceiver::Avatar() const { return *selfItem->Get<SavableAvatar>(); }

bool ActionStylingItemReceiver::CanInteractWith(ItemBase& other) const
{
    // Only the state of the two items is tested here. Category and age are left to Accepts in
    // StartAction, so an unsuitable garment can pass this test and then simply not be put on.
    return !selfItem->CurrentStateController && !selfItem->IsDragging() && !other.HasItemsInsideContainer() &&
           other.HasActionOfType<ActionStylingItemProvider>();
}

bool ActionStylingItemReceiver::Accepts(const ActionStylingItemProvider& provider) const
{
    const ItemBaseSO* item = provider.DressUpItem();
    // The null test has to come first, as the later ones read the item. A garment that is already
    // being destroyed is refused, so that it cannot be worn while it is going away.
    return item && !provider.SelfItem()->IsBeingDestroyed() && item->IsCategory(receivingItemCategories) &&
           Share(Avatar().GetAvatarAgeCategory(), item->Data().avatarAgeCategory);
}

void ActionStylingItemReceiver::StartAction(ItemBase& other)
{
    // The dragging event is counted after Accepts, so a refused garment leaves no trace in the
    // statistics. The animation route does not send it, while the general event at the end of
    // Dress covers both routes.
    if (auto* provider = other.GetActionOfType<ActionStylingItemProvider>(); provider && Accepts(*provider)) {
        ActionStylingItemReceiverExtentions::TrackPutOnClothesWithDraggingEvent();
        Dress(*provider);
    }
}

bool ActionStylingItemReceiver::TryStartActionFromAnimation(ActionStylingItemProvider& provider)
{
    if (!Accepts(provider))
        return false;
    Dress(provider);
    return true;
}

ActionStylingItemReceiver::Items ActionStylingItemReceiver::ItemsReplacedBy(const ItemBaseSO& item) const
{
    const AttachmentsHandler& outfit = *Avatar().GetAttachmentsHandler();
    // A piece in the item's own category is the whole answer; conflicting categories are searched
    // only when that one is empty. Holding the pieces keeps them alive after the outfit has let go
    // of them.
    if (ItemBaseSO* same = outfit.GetDressUpItem(item.GetCategory()))
        return {same->Hold()};
    Items replaced;
    // One worn piece may turn up under several conflicting categories. AddOnce keeps it from being
    // dropped as several garments.
    for (const Category category : CategoriesSettingsManager::GetConflictingCategories(item.GetCategory()))
        if (ItemBaseSO* worn = outfit.GetDressUpItem(category))
            engine::AddOnce(replaced, worn->Hold());
    return replaced;
}

void ActionStylingItemReceiver::Dress(ActionStylingItemProvider& provider)
{
    SavableAvatar& avatar = Avatar();
    AttachmentsHandler& outfit = *avatar.GetAttachmentsHandler();
    const std::string avatarID = avatar.InstanceID();
    ItemBase& garment = *provider.SelfItem();
    // The outfit receives this clone itself, which is why SetItem below is told not to clone
    // again.
    const std::shared_ptr<ItemBaseSO> item = provider.DressUpItem()->Clone();

    // This has to precede SetItem, after which the outfit would name the new item as the one worn
    // in its category.
    const Items replaced = ItemsReplacedBy(*item);
    for (const auto& old : replaced) {
        AvatarStylingDataManager::TryDeleteGlamItem(avatarID, old->GetItemID());
        RemovedCategoriesData::OnCategoryItemRemoved(old->GetCategory(), avatarID); // it may belong to the saved outfit
        if (old->GetItemID() == item->GetItemID()) // else SetItem would only take it off
            outfit.RemoveCurrentItem(old->GetCategory());
    }
    avatar.ItemController()->AddStylingItemData(*item, garment.InteractionAnimations());
    outfit.SetItem(item.get(), {.trySetMissingItem = false, .cloneItemBase = false});
    // The other half of the body: Shorts for a top, Top for anything else. If a new top replaces a
    // piece that had covered both halves, Shorts is looked at next, and the missing item is set
    // only when the record says it comes back and nothing worn there or in conflict with it is in
    // the way.
    const Category other = CategoryExtensions::IsTopCategory(item->GetCategory()) ? Category::Shorts : Category::Top;
    const bool comesBack = DefaultClothesData::OnPutOn(*item, replaced, avatarID).ComeBack(other);
    const std::shared_ptr<ItemBaseSO> counterpart =
        comesBack && !outfit.GetDressUpItemOrConflicting(other) ? outfit.TrySetMissingItem(*item, true) : nullptr;
    outfit.RefreshSkeleton();

    // Read before UseUp, since the garment must not be asked for its place once it is consumed.
    const Vec2 place = garment.GetTransform().Position().XY();
    garment.UseUp();
    for (const auto& old : replaced)
        DropReplaced(*old, place);

    // This follows the removals above, so a category that was emptied and filled again ends up
    // recorded as added. The last argument tells the garment that was put on (true) from the
    // counterpart that came along with it (false).
    for (ItemBaseSO* added : {item.get(), counterpart.get()})
        if (added) {
            RemovedCategoriesData::OnCategoryItemAdded(added->GetCategory(), avatarID);
            AvatarStylingDataManager::SaveAddedDressUpItem(avatarID, *added, false, added == item.get());
        }
    ActionStylingItemReceiverExtentions::TrackPutOnClothesEvent(*item);
    if (const auto& data = item->Data().stylingDraggableData; data && data->hasCustomEquipSound)
        SoundSystem::PlayAt(data->customEquipSound, *this);
}

void ActionStylingItemReceiver::DropReplaced(ItemBaseSO& replaced, Vec2 from) const
{
    ItemBaseSO* byDefault = CategoriesSettingsManager::GetCategoriesSettings().GetDefaultItem(
        replaced.GetCategory(), Avatar().GetAvatarAgeCategory());
    if (byDefault && IsSame(replaced, *byDefault))
        return; // default clothes are put on automatically, and would pile up
    ItemDraggable* garment = SavableItemLoader::SpawnItemDraggable({from, 0}, replaced);
    if (!garment)
        return;
    const Vec2 start = garment->GetTransform().Position().XY();
    // The piece goes 2.5 to the left or right with even chance and 3.5 down, but not further than
    // 2 below the avatar's position. With the avatar at y 0, a start at y 4 aims for 0.5, while a
    // start at y 1 would aim for -2.5 and is held at -2. The scatter added afterwards can still
    // shift that by up to 0.5.
    const Vec2 target{start.x + (Random::Fraction() > 0.5 ? kDropAside : -kDropAside),
                      std::max(Avatar().GetTransform().Position().y - kLowestBelowFeet, start.y - DROP_OFFSET)};
    garment->FindPlacementAtTargetPos(start, target + RandomInUnitDisc() * kScatter);
    DragActionStylingItemUnfold::TrySetFolded(*garment);
}

} // namespace VidorudIvode
