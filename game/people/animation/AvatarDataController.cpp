#include "game/people/animation/AvatarDataController.h"

#include "engine/core/Lists.h"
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

AvatarDataController* AvatarDataController::Of(const SavableAvatar& avatar)
{
    return dynamic_cast<AvatarDataController*>(avatar.GetSavableComponent(COMPONENT_KEY));
}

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

/// Landing in the bar ends what the avatar does. With the items it goes on when the bar shows it anew.
void AvatarDataController::OnStateChanged(AvatarState state)
{
    if (state != AvatarState::AvatarSelection)
        return endedByBar.clear();
    for (const AnimationData::List& list :
         {animationController->GetPausedAnimations(), animationController->GetActiveAnimations()})
        for (const Ref<AnimationData>& data : list)
            if (animationController->Hands().GetActiveItem(*data))
                engine::AddOnce(endedByBar, data);
}

/// On landing, or when the use of an item ends that has paused it. At a checkout that never happens, nor to the use of
/// an item where the place itself has something to do, such as to jump.
bool AvatarDataController::ComesBack(const AnimationData& paused) const
{
    if (animationController->IsAnimationActive(paused.Track()) ||
        animationController->GetAvatarState() == AvatarState::CheckoutConveyer)
        return false;
    PlacementReactionData* place = animationController->Hands().TryGetPlacementReactionData();
    const bool isReplaced = paused.Track() == TrackName::Item && place &&
                            std::ranges::any_of(place->GetAnimationsData(), [](const Ref<AnimationData>& each) {
                                return each && each->Track() == TrackName::Item;
                            });
    return !isReplaced && paused.GetAnimationName() != AnimationName::SwingOnSpringRideLower;
}

std::vector<AnimationInfo> AvatarDataController::CurrentAnimations() const
{
    const auto* placeholder = savableAvatar->As<SavableAvatarPlaceholder>();
    std::vector<AnimationInfo> infos;
    if (!placeholder) // first what is paused
        for (const AnimationData::List& list : {animationController->GetPausedAnimations(), endedByBar})
            for (const Ref<AnimationData>& data : list)
                if (ComesBack(*data))
                    infos.push_back(AnimationInfo::Of(*data));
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
    wasInBar = IsInBar();
    if (hasStarted)
        WaitForItems();
}

void AvatarDataController::Started()
{
    hasStarted = true;
    savableAvatar->StateController().OnStateChanged.Add(this, &AvatarDataController::OnStateChanged);
    if (isRestoring)
        WaitForItems();
}

/// Also without a record: an avatar that is shipped on a seat has none, and must still sit.
void AvatarDataController::WaitForItems()
{
    if (IsInBar())
        return; // the bar fills the hands later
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

bool AvatarDataController::IsInBar() const
{
    return animationController->GetAvatarState() == AvatarState::AvatarSelection;
}

/// Nobody has played with this avatar yet: its record is the shipped one.
bool AvatarDataController::IsNewcomer() const
{
    const auto& record = savableAvatar->HeldItemData();
    return !loadedData || (record && record->version > 0);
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
    if (IsInBar() || AvatarsDataController::IsInsideAnyAvatarInAvatarSelection(savableAvatar->OriginalID()))
        return;
    Resume(hasRecord);
    animationController->Events().SilenceActiveAnimations();
}

void AvatarDataController::ExpectRecord()
{
    loadedData.reset();
    endedByBar.clear();
    isReplayPending = false;
    isRestoring = true;
}

void AvatarDataController::ResumeInBar()
{
    const bool hasRecord = std::exchange(isReplayPending, false);
    isRestoring = false;
    Resume(hasRecord);
}

void AvatarDataController::Resume(bool hasRecord)
{
    AvatarItemsController& hands = animationController->Hands();
    hands.HoldTight(true);
    if (hasRecord)
        Replay(*loadedData);
    if (!IsInBar())
        RestorePosture();
    StartUsingHeldItems();
    hands.HoldTight(false);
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
    PlacementReactionData* place = hands.TryGetPlacementReactionData();
    const bool isOfPlace = place && std::ranges::count(place->GetAnimationsData(), &data, &Ref<AnimationData>::Get) > 0;
    const bool needsItem = data.Track() == TrackName::Item && !isOfPlace &&
                           !data.HasSettingOfType<AnimationSettingIsStylingItemAnimation>(); // that is worn
    if ((needsItem || IsInBar()) && !hands.GetActiveItem(data))
        return; // it was taken away; and in the bar they just stand, whatever they do elsewhere
    const AvatarState state = animationController->GetAvatarState();
    const bool isBodyPose = data.Track() == TrackName::PoseBody || data.Track() == TrackName::PoseLower;
    if (data.IsIncompatibleWith(state) || (isBodyPose && state == AvatarState::CheckoutConveyer))
        return; // saved in a finger's grip, and put back beside the seat whose pose this is, or at a checkout
    ItemBase* item = hands.GetItemFromHand(data);
    if (const std::vector<ItemBase*> held = hands.GetHeldItems(); !item && !held.empty())
        item = held.front()->As<ItemDraggable>();
    if (!data.IsAnimationAvailable(item, *animationController))
        return;
    if (data.Track() == TrackName::Social)
        AnimationControllerExtensions::TryPlaySocialAnimation(*animationController);
    else if (!data.HasSettingOfType<AnimationSettingRemoveClothes>() &&
             !data.HasSettingOfType<AnimationSettingDoNotPlayAfterSceneChange>())
        // The start clip of a use unfolds the item: the hoop goes around the hips, the kite up. In the bar it stays
        // folded.
        animationController->PlayAnimation(
            data, {.skipStart = data.Track() != TrackName::Item || IsInBar(), .skipEnding = true});
}

/// Only newcomers do: whoever was saved goes on with what they did, or has stopped it. What happens only once, such as
/// laying an egg, has happened already. A child on the arm is always held.
void AvatarDataController::StartUsingHeldItems()
{
    const bool startsUses =
        IsNewcomer() && !HasBodyPose() && !animationController->IsAnimationActive(TrackName::PoseUpper);
    using OnPlaced = AnimationSettingSetAnimationOnPlacedInHand;
    const AvatarItemsController& hands = animationController->Hands();
    for (const AnimatedBodyPart hand : {AnimatedBodyPart::RightArm, AnimatedBodyPart::LeftArm}) {
        ItemDraggable* item = hands.GetItemFromHand(hand, AnimationName::None);
        if (!item || !(startsUses || item->IsAvatar()))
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

/// A seat plays its own pose if none was saved, or just the one for chairs, from before the seat had its own. Where one
/// stands, as on a trampoline, a jump that was stopped does not begin again.
void AvatarDataController::RestorePosture()
{
    const AvatarItemsController& hands = animationController->Hands();
    PlacementReactionData* reaction = hands.TryGetPlacementReactionData();
    const AnimationData* lower = animationController->GetActiveAnimationData(TrackName::PoseLower);
    if (!reaction || HasBodyPose() || (lower && lower->GetAnimationName() != AnimationName::PoseSit))
        return;
    const AnimationData::List& offered = reaction->GetAnimationsData();
    const auto saved = std::ranges::find_if(offered, [this](const auto& each) { return each && WasSavedDoing(*each); });
    AnimationData* pose = saved == offered.end() ? reaction->GetPlacementAnimation(*animationController) : saved->Get();
    const bool wasStopped = pose && saved == offered.end() && !IsNewcomer() &&
                            pose->HasSettingOfType<AnimationSettingIsPlacementOnlyAnimation>();
    const bool usesItem =
        pose && pose->Track() == TrackName::Item && animationController->IsAnimationActive(pose->Track());
    if (!wasStopped && !usesItem && (!pose || hands.DisturbedPassengers(*pose).empty()))
        animationController->PlayPlacementAnimations(*reaction, pose); // does nothing if it sits that way already
}

// In the avatar bar

bool AvatarDataController::UpdateUses(SavableItemData& record) const
{
    AvatarData saved;
    if (const std::string* json = record.componentsData.Find(COMPONENT_KEY))
        engine::FromJson(*json, saved);
    const std::vector<AnimationInfo> now = CurrentAnimations();
    const auto isUse = [this](const AnimationInfo& info) {
        const AnimationData* data = info.GetAnimationData(animationController->GetAnimationsData());
        return data && animationController->Hands().GetActiveItem(*data);
    };
    bool hasChanged = std::erase_if(saved.animationsInfo, [&](const AnimationInfo& info) {
                          return isUse(info) && std::ranges::find(now, info) == now.end();
                      }) > 0;
    for (const AnimationInfo& info : now)
        hasChanged |= isUse(info) && engine::AddOnce(saved.animationsInfo, info);
    if (!hasChanged)
        return false;
    record.SetComponentJSON(COMPONENT_KEY, engine::ToJson(saved));
    record.version = 0; // no newcomer any more
    return true;
}

} // namespace VidorudIvode
