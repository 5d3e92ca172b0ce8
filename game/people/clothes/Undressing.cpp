/*
 * Takes worn pieces off an avatar when an animation event fires. One event moves the animation's
 * piece into the hand; the other puts a crown on the head and leaves the old head piece loose
 * beside the avatar. Both obtain the loose garment first and then call FinishTakingOff, which ends
 * the life of the worn piece. Whatever is needed from that piece must therefore be read before the
 * call.
 */
#include "game/people/clothes/Undressing.h"

#include "engine/core/Log.h"
#include "engine/skeleton/Skeleton.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/effects/EffectsManager.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/clothes/CachedStylingItemsController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/people/outfits/records/RemovedCategoriesData.h"
#include "game/saving/SavableItemLoader.h"
#include "game/sound/Sounds.h"

using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr std::string_view CROWN_ITEM_ID = "Head__7Ca";
constexpr Category CROWN_ITEM_CATEGORY = Category::Head_Accessories;
constexpr std::string_view HEAD_BONE_NAME = "item_head";
constexpr Vec2 kParticlesOffset{1.75f, 0.25f};
constexpr Vec2 kRemoveItemOffset{0, 0.25f};

} // namespace

// Missing dragging data is logged and costs only the sound; the piece still comes off.
void FinishTakingOff(SavableAvatar& avatar, const ItemBaseSO& worn, ItemDraggable& garment)
{
    if (const auto& data = worn.Data().stylingDraggableData; !data)
        engine::LogError("Item {} has no StylingDraggableData assigned.", worn.GetItemID());
    else if (data->hasCustomUnequipSound)
        SoundSystem::PlayAt(data->customUnequipSound, garment);
    // `worn` must not be read after this line, which is why the sound is played above and the
    // animations are taken from the garment.
    AvatarStylingDataManager::RemoveStylingItemFromAvatar(worn, avatar);
    AnimationController& controller = *avatar.GetAnimationController();
    for (const auto& animation : garment.InteractionAnimations())
        if (animation && controller.IsAnimationActive(*animation))
            controller.StopAnimation(*animation, true);
}

void EventTakeOffDressUpItem::Execute(AnimationData& data)
{
    AttachmentsHandler& outfit = *Avatar().GetAttachmentsHandler();
    // The animation supplies only the ID. The piece itself comes from the outfit, so what is taken
    // off is what the avatar wears now.
    const ItemBaseSO* worn = data.StylingItemSO() ? outfit.GetDressUpItem(data.StylingItemSO()->GetItemID()) : nullptr;
    if (!worn) // the player has pulled it off meanwhile
        return;
    auto* cache = CachedStylingItemsController::Instance();
    // A garment held in the cache is preferred, and one is spawned only if there is none. If
    // spawning fails too, the event ends with the piece still worn, as the outfit has not been
    // touched yet.
    ItemDraggable* garment = cache ? cache->TakeCachedItem(*worn, Avatar().InstanceID()) : nullptr;
    if (!garment && !(garment = SavableItemLoader::SpawnItemDraggable({}, *worn)))
        return;
    // Copied because the piece is gone after FinishTakingOff. The string doubles as a flag: it is
    // empty for each category but Iris.
    const std::string irisID = worn->GetCategory() == Category::Iris ? worn->GetItemID() : "";
    FinishTakingOff(Avatar(), *worn, *garment);
    if (!irisID.empty()) {
        // The saved entry for the eyes is deleted only if the original eyes could be put back. The
        // iris is restored in either case.
        if (AvatarStylingDataManager::TrySetOriginalNPCEyes(outfit, Avatar().InstanceID())) // for good
            AvatarStylingDataManager::TryDeleteAddedItemsByCategory(Avatar().InstanceID(), {Category::Eyes});
        AvatarStylingDataManager::TrySetOriginalIris(outfit, Avatar().InstanceID(), irisID);
    }
    // The hand is emptied first, so that the garment does not join what the animation had put
    // there.
    Hands().RemoveItemsFromHand(data.BodyPart());
    Hands().AddItemToHand(*garment, data.BodyPart());
}

// The crown is looked up before anything changes, so an unknown ID leaves the avatar as it was.
void EventCrownSecret::Execute(AnimationData&)
{
    const ItemBaseSO* known = AvatarStylingDataManager::GetItem(CROWN_ITEM_ID, CROWN_ITEM_CATEGORY);
    if (!known)
        return engine::LogError("Failed to load {} from AvatarStylingDataManager", CROWN_ITEM_ID);
    SavableAvatar& avatar = Avatar();
    AttachmentsHandler& outfit = *avatar.GetAttachmentsHandler();
    engine::Skeleton& skeleton = outfit.GetSkeleton();
    // Read once, before the outfit changes; the old piece and the particles both start from this
    // point.
    const Vec2 head = skeleton.BonePosition(skeleton.Data()->FindBone(HEAD_BONE_NAME)).XY();

    // A piece that conflicts with the crown's category counts as well, not just one of that
    // category. If no garment can be spawned, this block is skipped, and the crown is put on all
    // the same.
    if (const ItemBaseSO* worn = outfit.GetDressUpItemOrConflicting(CROWN_ITEM_CATEGORY))
        if (ItemDraggable* garment = SavableItemLoader::SpawnItemDraggable({head, 0}, *worn)) {
            FinishTakingOff(avatar, *worn, *garment);
            Hands().BlockPlacements(true); // else it would push the frog out of the hand
            garment->FindPlacementAtTargetPos(head, avatar.GetTransform().Position().XY() + kRemoveItemOffset);
            Hands().BlockPlacements(false);
        }
    // The offset is mirrored with the figure. For a head at (10, 5) the particles appear at (8.25,
    // 5.25), or at (11.75, 5.25) when the outfit is flipped.
    if (EffectsManager* effects = EffectsManager::Instance())
        effects->SpawnChangeParticles(*avatar.GetItemBase(),
                                      head + kParticlesOffset * Vec2(outfit.IsFlipped() ? 1 : -1, 1));

    const auto crown = known->Clone(); // so that dyeing it leaves the catalogue alone
    outfit.RemoveCurrentItem(CROWN_ITEM_CATEGORY);
    // The crown is a copy already, so the outfit is told not to clone it again. The same object is
    // then saved below.
    outfit.SetItem(crown.get(), {.cloneItemBase = false});
    outfit.RefreshSkeleton();
    RemovedCategoriesData::OnCategoryItemAdded(CROWN_ITEM_CATEGORY, avatar.InstanceID());
    AvatarStylingDataManager::SaveAddedDressUpItem(avatar.InstanceID(), *crown, false, true);

    using namespace RuvuDiverAnalytics;
    RuvuDiverWrapper::SendOnceEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::PICNIC_AREA, SubCategories::SECRETS, "kissed_frog"});
}

} // namespace VidorudIvode
