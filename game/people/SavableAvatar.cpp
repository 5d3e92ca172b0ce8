/*
 * Brings an avatar to life from its saved record and keeps its age, height, outfit and state in
 * step. Loading takes one of two paths: OnLoaded for an avatar in a scene, and
 * OnLoadedInAvatarSelection for the avatar bar, where the object may have served another avatar
 * before. Both restore the record first, then apply a shipped height, and load the outfit last,
 * because the outfit decides between baby and toddler. Between loads, a change in the object tree
 * switches on Update, which checks for a lost parent and switches itself off again.
 */
#include "game/people/SavableAvatar.h"

#include "engine/core/PerRun.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/platform/Preferences.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/Skeleton.h"
#include "game/core/TransformExtensions.h"
#include "game/core/records/DataManager.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/body/AvatarHeightSavableComponent.h"
#include "game/people/body/AvatarParticlesController.h"
#include "game/people/body/AvatarPhysicsManager.h"
#include "game/people/body/AvatarsHeightData.h"
#include "game/people/body/CharacterDragAnimationsController.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/body/walking/CharacterWalkController.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"
#include "game/saving/SavableItemLoader.h"

using engine::Preferences;
using engine::Vec2;

namespace VidorudIvode {

namespace {

// Seat offset per unit of height value: an adult at 0 gets nothing extra, one at 0.5 gets 0.55 and
// the shortest, at 1, gets 1.1.
constexpr float AVATAR_HEIGHT_OFFSET_MAX_DIFFERENCE = 1.1f;
constexpr float TODDLER_OFFSET = 2.3f;
constexpr float BABY_OFFSET = 2.5f;
constexpr const char* CHAR_FOUND_KEY = "found"; // key suffix: the player has met this avatar

struct ShippedHeights {
    std::optional<AvatarsHeightData> record = DataManager::LoadDataFromResources<AvatarsHeightData>(
        AvatarsHeightData::AVATAR_HEIGHT_DATA, SaveFolders::AVATARS_SLOTS_DATA);
};
// One copy shared by all avatars, so that loading an avatar does not read the resource again. The
// record inside is empty if it could not be loaded.
engine::PerRun<ShippedHeights> heightData;

} // namespace

// The state controller and the current parent are left out on purpose of this list: both are
// worked out again while the avatar is running.
void SavableAvatar::Fields(engine::FieldVisitor& f)
{
    SavableItem::Fields(f);
    f("avatarAgeCategory", avatarAgeCategory);
    f("attachmentsHandler", attachmentsHandler);
    f("animationController", animationController);
    f("particlesController", particlesController);
    f("itemController", itemController);
    f("avatarHeightSavableComponent", avatarHeightSavableComponent);
    f("characterDragAnimationsController", characterDragAnimationsController);
    f("characterWalkController", characterWalkController);
    f("colliders", colliders);
    f("skeleton", skeleton);
    f("disabableComponents", disabableComponents);
    f("OnEnabled", OnEnabled);
}

// References that are already set are kept and only gaps are filled, but the colliders are
// collected afresh each time.
void SavableAvatar::Validate()
{
    SavableItem::Validate();
    if (!attachmentsHandler)
        attachmentsHandler = Get<AttachmentsHandler>();
    if (!skeleton)
        skeleton = GetInChildren<engine::Skeleton>(true);
    AutoSerializerItems::Fill(*this, animationController, particlesController, itemController,
                              avatarHeightSavableComponent, characterDragAnimationsController, characterWalkController);
    colliders = AutoSerializerItems::GetAllComponents<engine::Collider>(GetObject());
    // A list that already has entries is left alone. Anything added below this return is skipped
    // for such avatars.
    if (!disabableComponents.empty())
        return;
    for (engine::Component* part : GetAllInChildren<engine::Component>(true))
        if (part->As<engine::Skeleton>() || part->As<engine::BoneFollower>())
            disabableComponents.emplace_back(part);
}

void SavableAvatar::Created()
{
    SavableStaticContainer::Created(); // skips SavableItem, which would list it as an item
    SavableItemLoader::AddLoadedAvatar(*this);
    if (itemController)
        itemController->Init();
    // An avatar without a drag controller is still valid; it just does not enter the Drag state
    // from here.
    if (const auto* draggable = Get<ItemDraggable>(); draggable && draggable->GetDragController())
        draggable->GetDragController()->OnDraggingStarted.Add(this, &SavableAvatar::OnDragStart);
    AvatarPhysicsManager::IgnoreCollisionsWithinAvatar(*this);
}

/// Stops the item animation when the avatar is removed from its parent.
void SavableAvatar::Update()
{
    // Frames are needed only after a change in the tree, and TreeChanged asks for them again.
    SetFrames(false);
    // Compare before the next line overwrites the old parent. Only ending up with no parent
    // counts: moving from one seat straight to another leaves the item animation running.
    const bool hasLeftParent = currentParent && !GetObject().Parent();
    ForceUpdateCurrentParent();
    const AnimationData* active =
        animationController ? animationController->GetActiveAnimationData(TrackName::Item) : nullptr;
    if (hasLeftParent && active && !active->PersistOnDrag() &&
        !active->HasSettingOfType<AnimationSettingAllowParentChange>())
        animationController->StopAnimation(TrackName::Item, false);
}

float SavableAvatar::AlphaValue() const
{
    return avatarHeightSavableComponent ? avatarHeightSavableComponent->GetCurrentAlphaValue() : 0;
}

// Without a shipped entry for this id the height stays as it is. Callers run this after restoring
// the record, so that a shipped height has the last word.
void SavableAvatar::ApplyShippedHeight(const std::string& avatarID)
{
    if (const auto& shipped = heightData->record; shipped && shipped->HasSavedAvatarHeight(avatarID))
        AvatarHeightController::SetHeight(skeleton.Get(), shipped->GetAvatarHeightValue(avatarID), nullptr, 1);
}

void SavableAvatar::Started()
{
    if (!attachmentsHandler)
        return;
    if (attachmentsHandler->GetSkinsData().empty()) // created without a record
        attachmentsHandler->ResetAvatar(true);
    ResolveAge();
}

// Clears the old outfit, loads the one stored under this id and passes on the extra animations of
// items that have styling data. The age comes last, since IsBaby looks at what is now worn.
void SavableAvatar::LoadOutfit(const std::string& avatarID)
{
    if (!attachmentsHandler)
        return;
    attachmentsHandler->ResetAvatar(false);
    for (const ItemBaseSO* item : attachmentsHandler->LoadAvatar(avatarID).loadedItems)
        if (itemController && item && item->Data().stylingDraggableData)
            itemController->AddStylingItemData(*item, item->Data().stylingDraggableData->additionalAnimations);
    ResolveAge();
}

/// A baby is the toddler template in a wrap.
void SavableAvatar::ResolveAge()
{
    // Adults are left alone. Toddler and baby can change into each other in both directions, so
    // this may be called again after each change of outfit. It needs the attachments handler,
    // which both callers check first.
    if (SavableItemExtensions::IsToddlerOrBaby(this))
        avatarAgeCategory = AttachmentHandlerExtensions::IsBaby(*attachmentsHandler) ? AvatarAgeCategory::Baby
                                                                                     : AvatarAgeCategory::Toddler;
}

void SavableAvatar::ToggleAvatar(bool on)
{
    constexpr float kOutOfSight = 1000;
    // The shift is relative and is not undone when switching on: an avatar at height 2 goes to
    // 1002, and a second call with off takes it to 2002.
    if (!on)
        TransformExtensions::SetPosition(GetTransform(), GetTransform().Position() + engine::Vec3{0, kOutOfSight, 0});
    for (const engine::Ref<engine::Component>& part : disabableComponents)
        if (part)
            part->SetEnabled(on);
    if (auto* body = Get<engine::Body>())
        body->SetSimulated(on);
}

Vec2 SavableAvatar::GetAvatarOffsetByHeight(Vec2 offset, AvatarAgeCategory allowedAvatarType) const
{
    const float height = AlphaValue();
    // The two child heights are exact marker values, not points on the adult scale, so they are
    // compared for equality. Any other value is scaled: height 0.5 turns an offset of 0.2 into
    // 0.75.
    if (height != AvatarHeightController::TODDLER_SLIDER_VALUE && height != AvatarHeightController::BABY_SLIDER_VALUE)
        return offset + Vec2{0, height * AVATAR_HEIGHT_OFFSET_MAX_DIFFERENCE};
    // A place meant only for small children, with no vertical offset, already fits them and stays
    // unchanged. Otherwise a toddler at offset 0 is raised to 2.3 and a baby to 2.5.
    const bool isForAdults = Share(allowedAvatarType, AvatarAgeCategory::Adult) || offset.y != 0;
    return isForAdults
               ? offset + Vec2{0, height == AvatarHeightController::TODDLER_SLIDER_VALUE ? TODDLER_OFFSET : BABY_OFFSET}
               : offset;
}

void SavableAvatar::OnLoaded(const SavableItemData& record)
{
    // The key is the id followed by the suffix, such as Avatar_12found. It is written only while
    // it still reads 0, so later loads do not write it again.
    if (const std::string key = record.id + CHAR_FOUND_KEY; Preferences::Whole(key) == 0)
        Preferences::Set(key, 1);
    SavableItem::OnLoaded(record);
    ApplyShippedHeight(record.id);
    LoadOutfit(record.id);
    // A restored lower-body pose means that the avatar is seated, so the state has to agree with
    // it. Only Idle is replaced; any other state set during loading is kept.
    if (avatarStateController.State() == AvatarState::Idle && animationController &&
        animationController->IsAnimationActive(TrackName::PoseLower))
        avatarStateController.SetAvatarState(AvatarState::Sit);
}

void SavableAvatar::OnLoadedInAvatarSelection(const SavableItemData& record)
{
    avatarStateController.SetAvatarState(AvatarState::AvatarSelection); // first, so that no saved pose is replayed
    // The object may be reused from another avatar, who would go on eating what the saved record still lists.
    if (animationController)
        animationController->ClearTracks();
    if (attachmentsHandler)
        attachmentsHandler->ForgetWearer();
    // Back to the default before the record is applied, or an avatar with no height of its own
    // would inherit that of the previous one.
    if (avatarHeightSavableComponent)
        avatarHeightSavableComponent->SetHeightAlpha(0);
    // SavableItem::OnLoaded is not called on this path, so the record is held and its components
    // are loaded here step by step. Leftovers must be cleared before LoadComponentsData, since
    // clearing them afterwards would also remove what it restores.
    HoldRecord(record);
    if (itemController)
        itemController->Reset();
    LoadComponentsData(record);
    ApplyShippedHeight(record.id);
    LoadOutfit(record.id);
    if (auto* facing = Get<FlipOnDragController>())
        facing->SetOrientation(true);
    if (animationController) {
        // Cleared a second time, because loading the record and outfit may have started tracks
        // again, and the bar shows only blinking and idling.
        animationController->ClearTracks();
        AnimationControllerExtensions::SetBlinkAnimation(*animationController);
        animationController->PlayIdleAnimation(true);
        skeleton->Advance(1); // past the mix, so that the pose shows at once
    }
}

// While the avatar is inside another object, the last valid position stays the earlier one, so it
// is not sent back into an overlap.
void SavableAvatar::TrySetLastValidPosition()
{
    if (!IsInsideOtherObject())
        SavableItem::TrySetLastValidPosition();
}

void SavableAvatarPlaceholder::Fields(engine::FieldVisitor& f)
{
    SavableAvatar::Fields(f);
    f("animations", animations);
}

AvatarAgeCategory SavableItemExtensions::GetAvatarAgeCategory(SavableItem* item)
{
    // Null and items of other classes both end up as None.
    const auto* avatar = item ? item->As<SavableAvatar>() : nullptr;
    return avatar ? avatar->GetAvatarAgeCategory() : AvatarAgeCategory::None;
}

} // namespace VidorudIvode
