#include "game/people/SavableAvatar.h"

#include "engine/physics/Body.h"
#include "engine/platform/Preferences.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/TrackName.h"
#include "game/items/ItemDraggable.h"
#include "game/people/animation/AnimationData.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/saving/SavableItemLoader.h"

using engine::Preferences;
using engine::Vec2;

namespace VidorudIvode {

namespace {

// How tall someone is, which is the weight of a track of its own; grown-ups have from 0 to 1.
constexpr float kToddlerHeight = 1.5f;
constexpr float kBabyHeight = 2;
constexpr float AVATAR_HEIGHT_OFFSET_MAX_DIFFERENCE = 1.1f;
constexpr float TODDLER_OFFSET = 2.3f;
constexpr float BABY_OFFSET = 2.5f;
constexpr const char* CHAR_FOUND_KEY = "found"; // after the id: the player has met this one

} // namespace

void SavableAvatar::Fields(engine::FieldVisitor& f)
{
    SavableItem::Fields(f);
    f("avatarAgeCategory", avatarAgeCategory);
    f("attachmentsHandler", attachmentsHandler);
    f("skeleton", skeleton);
    f("disabableComponents", disabableComponents);
    f("OnEnabled", OnEnabled);
}

void SavableAvatar::Validate()
{
    SavableItem::Validate();
    if (!attachmentsHandler)
        attachmentsHandler = Get<AttachmentsHandler>();
    if (!skeleton)
        skeleton = GetInChildren<engine::Skeleton>(true);
    if (!disabableComponents.empty())
        return;
    for (engine::Component* part : GetAllInChildren<engine::Component>(true))
        if (part->As<engine::Skeleton>() || part->As<engine::BoneFollower>())
            disabableComponents.emplace_back(part);
}

void SavableAvatar::Created()
{
    SavableStaticContainer::Created(); // it is listed among the people, not among the things
    SavableItemLoader::AddLoadedAvatar(*this);
    if (const auto* draggable = Get<ItemDraggable>(); draggable && draggable->GetDragController())
        draggable->GetDragController()->OnDraggingStarted.Add(this, &SavableAvatar::OnDragStart);
}

void SavableAvatar::Started()
{
    if (!attachmentsHandler)
        return;
    if (attachmentsHandler->GetSkinsData().empty()) // made without a record
        attachmentsHandler->ResetAvatar(true);
    ResolveAge();
}

void SavableAvatar::LoadOutfit(const std::string& avatarID)
{
    if (!attachmentsHandler)
        return;
    attachmentsHandler->ResetAvatar(false);
    attachmentsHandler->LoadAvatar(avatarID);
    // TODO(hands): teach the hands the additionalAnimations of the loaded items
    ResolveAge();
}

/// A baby is the toddler template in a wrap.
void SavableAvatar::ResolveAge()
{
    if (SavableItemExtensions::IsToddlerOrBaby(this))
        avatarAgeCategory = AttachmentHandlerExtensions::IsBaby(*attachmentsHandler) ? AvatarAgeCategory::Baby
                                                                                     : AvatarAgeCategory::Toddler;
}

void SavableAvatar::ToggleAvatar(bool on)
{
    constexpr float kOutOfSight = 1000;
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
    const int heightTrack = TrackNameIndexExtensions::Index(TrackName::HeightTrack);
    const auto track = skeleton ? skeleton->GetTracks().Current(heightTrack) : nullptr;
    if (!track)
        return offset;
    const float height = track->weight;
    if (height != kToddlerHeight && height != kBabyHeight)
        return offset + Vec2{0, height * AVATAR_HEIGHT_OFFSET_MAX_DIFFERENCE};
    const bool isForAdults = Share(allowedAvatarType, AvatarAgeCategory::Adult) || offset.y != 0;
    return isForAdults ? offset + Vec2{0, height == kToddlerHeight ? TODDLER_OFFSET : BABY_OFFSET} : offset;
}

void SavableAvatar::OnLoaded(const SavableItemData& record)
{
    if (const std::string key = record.id + CHAR_FOUND_KEY; Preferences::Whole(key) == 0)
        Preferences::Set(key, 1);
    SavableItem::OnLoaded(record);
    LoadOutfit(record.id);
}

void SavableAvatar::OnLoadedInAvatarSelection(const SavableItemData& record)
{
    HoldRecord(record);
    LoadComponentsData(record);
    LoadOutfit(record.id);
    if (auto* facing = Get<FlipOnDragController>())
        facing->SetOrientation(true);
    avatarStateController.SetAvatarState(AvatarState::AvatarSelection);
}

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
    const auto* avatar = item ? item->As<SavableAvatar>() : nullptr;
    return avatar ? avatar->GetAvatarAgeCategory() : AvatarAgeCategory::None;
}

} // namespace VidorudIvode
