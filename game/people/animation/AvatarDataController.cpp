#include "game/people/animation/AvatarDataController.h"

#include "engine/reflection/Records.h"
#include "game/core/log/Log.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/animation/data/AnimationSettings.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/bar/AvatarsDataController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacement.h"
#include "game/saving/SavableItemsManager.h"

#include <fmt/format.h>

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

void AnimationInfo::Fields(engine::FieldVisitor& f)
{
    f("animationID", animationID);
    f("trackName", trackName);
    f("useCustomID", useCustomID);
}

AnimationInfo AnimationInfo::Of(const AnimationData& data)
{
    const bool hasName = data.GetAnimationName() != AnimationName::None;
    return {hasName ? static_cast<int>(data.GetAnimationName()) : data.AnimationID(), data.Track(), hasName};
}

AnimationData* AnimationInfo::GetAnimationData(const AnimationsData& catalogue) const
{
    if (!useCustomID)
        return catalogue.GetAnimationData(animationID, trackName);
    const auto name = static_cast<AnimationName>(animationID);
    return name == AnimationName::None ? nullptr : catalogue.GetAnimationDataByNameAndTrack(name, trackName);
}

void AvatarData::Fields(engine::FieldVisitor& f)
{
    f("animations", animations);
    f("tracks", tracks);
    f("animationsInfo", animationsInfo);
}

void AvatarDataController::Fields(engine::FieldVisitor& f)
{
    f("animationController", animationController);
    f("savableAvatar", savableAvatar);
}

void AvatarDataController::Validate() { AutoSerializerItems::Fill(*this, animationController, savableAvatar); }

// Saving

std::string AvatarDataController::GetEmptyData() { return engine::ToJson(AvatarData()); }

std::string AvatarDataController::GetCustomData(const std::vector<AnimationName>& animations,
                                                const std::vector<TrackName>& tracks)
{
    if (animations.size() != tracks.size()) {
        engine::LogError("Animations and tracks count mismatch");
        return GetEmptyData();
    }
    AvatarData record;
    for (size_t i = 0; i < animations.size(); ++i)
        record.animationsInfo.push_back({static_cast<int>(animations[i]), tracks[i], true});
    return engine::ToJson(record);
}

std::vector<AnimationInfo> AvatarDataController::CurrentAnimations() const
{
    const auto* placeholder = savableAvatar->As<SavableAvatarPlaceholder>();
    std::vector<AnimationInfo> infos;
    for (const Ref<AnimationData>& data :
         placeholder ? placeholder->Animations() : animationController->GetActiveAnimations())
        if (data)
            infos.push_back(AnimationInfo::Of(*data));
        else
            engine::LogError("is null {}", savableAvatar->OriginalID());
    return infos;
}

AvatarData AvatarDataController::State() const
{
    return isReplayPending ? *loadedData : AvatarData{.animationsInfo = CurrentAnimations()};
}

/// Unknown makes the saver compare with the record written last, which may be newer than the loaded one.
ComponentState AvatarDataController::IsModified() const
{
    return isReplayPending ? ComponentState::Unmodified : ComponentState::Unknown;
}

// Restoring

void AvatarDataController::Restore(const AvatarData& record)
{
    loadedData = record;
    isReplayPending = isRestoring = true;
    wasInBar = animationController->GetAvatarState() == AvatarState::AvatarSelection;
    if (hasStarted)
        WaitForItems();
}

void AvatarDataController::Started()
{
    hasStarted = true;
    WaitForItems();
}

/// Also without a record: an avatar that is shipped on a seat has none, and must still sit.
void AvatarDataController::WaitForItems()
{
    StickyEvent& itemsLoaded = SavableItemsManager::OnItemsLoaded();
    itemsLoaded.Unsubscribe(this, &AvatarDataController::OnItemsLoaded);
    itemsLoaded.Subscribe(this, &AvatarDataController::OnItemsLoaded);
}

void AvatarDataController::OnItemsLoaded()
{
    if (GetObject().IsActive())
        PlayLoadedAnimations();
    else
        savableAvatar->OnEnabled.Add(this, &AvatarDataController::PlayLoadedAnimations);
}

bool AvatarDataController::IsRestoring() const
{
    return isRestoring && animationController->GetAvatarState() != AvatarState::AvatarSelection;
}

bool AvatarDataController::WasSavedDoing(const AnimationData& data) const
{
    return loadedData && (!wasInBar || data.PersistOnDrag()) &&
           std::ranges::find(loadedData->animationsInfo, AnimationInfo::Of(data)) != loadedData->animationsInfo.end();
}

void AvatarDataController::PlayLoadedAnimations()
{
    savableAvatar->OnEnabled.Remove(this, &AvatarDataController::PlayLoadedAnimations);
    const bool hasRecord = std::exchange(isReplayPending, false);
    isRestoring = false;
    if (animationController->GetAvatarState() == AvatarState::AvatarSelection ||
        AvatarsDataController::IsInsideAnyAvatarInAvatarSelection(savableAvatar->OriginalID()))
        return;
    if (hasRecord)
        Replay(*loadedData);
    RestorePosture();
    StartUsingHeldItems();
    animationController->Events().SilenceActiveAnimations();
}

void AvatarDataController::Replay(const AvatarData& record)
{
    std::vector<std::string_view> names;
    for (const AnimationName name : record.animations)
        names.push_back(engine::NameOf(name));
    Log::MessageFormat(LogArea::AvatarAnimations, "Loaded {0} animations: {1}, avatar:{2}", names.size(),
                       fmt::format("{}", fmt::join(names, ", ")), savableAvatar->OriginalID());

    const AnimationsData& catalogue = animationController->GetAnimationsData();
    for (size_t i = 0; i < std::min(record.animations.size(), record.tracks.size()); ++i) {
        AnimationData* data = catalogue.GetAnimationDataByNameAndTrack(record.animations[i], record.tracks[i]);
        if (!data)
            engine::LogError("Animation data not found for {} on track {}", names[i], engine::NameOf(record.tracks[i]));
        else if (data->GetAnimationName() != AnimationName::None)
            Replay(*data);
    }
    std::vector<AnimationData*> emotes; // last: they move the body too, unless it is busy
    for (const AnimationInfo& info : record.animationsInfo)
        if (AnimationData* data = info.GetAnimationData(catalogue); data && data->Track() == TrackName::Emote)
            emotes.push_back(data);
        else if (data)
            Replay(*data);
    for (AnimationData* emote : emotes)
        Replay(*emote);
}

void AvatarDataController::Replay(AnimationData& data)
{
    const AvatarItemsController& hands = animationController->Hands();
    ItemBase* item = hands.GetItemFromHand(data);
    if (const std::vector<ItemBase*> held = hands.GetHeldItems(); !item && !held.empty())
        item = held.front()->As<ItemDraggable>();
    if (!data.IsAnimationAvailable(item, *animationController))
        return;
    if (data.Track() == TrackName::Social)
        AnimationControllerExtensions::TryPlaySocialAnimation(*animationController);
    else if (!data.HasSettingOfType<AnimationSettingRemoveClothes>() &&
             !data.HasSettingOfType<AnimationSettingDoNotPlayAfterSceneChange>())
        // The start clip of a use unfolds the item: the hoop goes around the hips, the kite up.
        animationController->PlayAnimation(data, {.skipStart = data.Track() != TrackName::Item, .skipEnding = true});
}

/// A saved gesture goes on instead. What happens only once, such as laying an egg, has happened already.
void AvatarDataController::StartUsingHeldItems()
{
    if (HasBodyPose() || animationController->IsAnimationActive(TrackName::PoseUpper))
        return;
    using OnPlaced = AnimationSettingSetAnimationOnPlacedInHand;
    const AvatarItemsController& hands = animationController->Hands();
    for (const AnimatedBodyPart hand : {AnimatedBodyPart::RightArm, AnimatedBodyPart::LeftArm}) {
        ItemDraggable* item = hands.GetItemFromHand(hand, AnimationName::None);
        if (!item)
            continue;
        const AnimationData* use = ItemBaseAnimationsExtensions::TryGetAnimationWithSetting<OnPlaced>(
            *item, savableAvatar->GetAvatarAgeCategory());
        if (use && !use->HasSettingOfType<AnimationSettingDoNotPlayAfterSceneChange>())
            hands.GetHandPlacement(hand)->TryPlayPlacedInHandAnimation(*item);
    }
}

bool AvatarDataController::HasBodyPose() const
{
    const AnimationData* body = animationController->GetActiveAnimationData(TrackName::PoseBody);
    return body && !AnimationNameExtensions::IsSocialBodyAnimation(body->GetAnimationName());
}

/// A seat plays its own pose if none was saved, or just the one for chairs, from before the seat had its own.
void AvatarDataController::RestorePosture()
{
    PlacementReactionData* reaction = animationController->Hands().TryGetPlacementReactionData();
    const AnimationData* lower = animationController->GetActiveAnimationData(TrackName::PoseLower);
    if (reaction && !HasBodyPose() && (!lower || lower->GetAnimationName() == AnimationName::PoseSit))
        animationController->PlayPlacementAnimations(*reaction); // does nothing if it sits that way already
}

} // namespace VidorudIvode
