/*
 * Starts animations on an avatar and answers which ones are active. PlayAnimation refuses what
 * does not fit the age, the hands or the current state, then passes the request to the handler of
 * the animation's track; single clips go through TrySetAnimation. Created makes the handlers and
 * Started sets idle and blink on them. Queries about active animations read the handlers' state,
 * while GetTrackEntry and the two checks built on it read the skeleton, so their answers can
 * differ while an ending plays.
 */
#include "game/people/animation/AnimationController.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/animation/SpineExtensions.h"
#include "game/core/log/Log.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/animation/AnimationSkinsController.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/animation/tracks/TrackHandlers.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/placement/PlacementReactionData.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

namespace {

/// Such as a crutch: the arm hangs down to it.
bool StandsOnFloor(const ItemDraggable& held)
{
    // The comparison is strict: an offset of -2.5 counts as standing on the floor, exactly -2 does
    // not.
    constexpr float kHandHeight = 2;
    return held.CustomHandPlacementOffset().y < -kHandHeight;
}

} // namespace

// Both are defined here and not in the header, which only declares AnimationSkinsController: a
// unique_ptr needs the complete type to destroy it.
AnimationController::AnimationController() = default;
AnimationController::~AnimationController() = default;

void AnimationController::Fields(engine::FieldVisitor& f)
{
    f("skeAnim", skeAnim);
    f("savableAvatar", savableAvatar);
    f("attachmentsHandler", attachmentsHandler);
    f("avatarItemsController", avatarItemsController);
    f("animationEventsController", animationEventsController);
    f("OnAnimationPause", OnAnimationPause);
    f("OnAnimationStop", OnAnimationStop);
    f("OnAnimationRemove", OnAnimationRemove);
    f.Shown("customIdleAnimation", customIdleAnimation);
    f.Getter("AvatarState", this, &AnimationController::GetAvatarState);
    f.Getter("GetActiveAnimations", this, &AnimationController::GetActiveAnimations);
    f.Getter("GetPausedAnimations", this, &AnimationController::GetPausedAnimations);
}

void AnimationController::Validate()
{
    // Avatar(), GetSkeleton(), Outfit(), Hands() and Events() dereference these five without a
    // check, so they have to be set before any of those is called.
    AutoSerializerItems::Fill(*this, skeAnim, savableAvatar, attachmentsHandler, avatarItemsController,
                              animationEventsController);
}

void AnimationController::Created()
{
    using enum TrackName;
    skinsController = std::make_unique<AnimationSkinsController>(*this);
    // Called for the side effect of making each handler. The order of this list becomes the order
    // of `trackHandlers`: if an Emote and an Item animation both carry a setting,
    // TryGetAnimationSettingOfType returns that of the Emote. Handlers made later go to the end.
    for (const TrackName track :
         {Idle, Emote, RampAnimations, BabyHold, PoseBody, PoseLower, PoseUpper, Item, Social, Blink})
        GetTrackHandler(track);
    Avatar().GetItemBase()->OnItemPlaced.Add(this, &AnimationController::OnItemPlaced);
    // The added item itself is ignored, since every active animation is checked against the whole
    // outfit.
    Outfit().OnItemAdded.Add(this, [this](ItemBaseSO&, bool) { OnStylingItemAdded(); });
}

void AnimationController::Started()
{
    // Idle and blink must be set before the loop below, which can only shift the start of entries
    // that exist.
    TryPlayIdleAnimation();
    AnimationControllerExtensions::SetBlinkAnimation(*this);
    // Avatars that are loaded together should not breathe and blink in step.
    for (const TrackName track : {TrackName::Idle, TrackName::Blink})
        if (const Entry entry = GetTrackEntry(track); entry && entry->loop)
            SpineExtensions::SetRandomStartTime(*entry);
}

AvatarState AnimationController::GetAvatarState() const { return Avatar().StateController().State(); }

const AnimationsData& AnimationController::GetAnimationsData() const
{
    // Looked up on each call, so a change of the age category takes effect with the next request.
    return AnimationsDataManager::GetAnimationsData(Avatar().GetAvatarAgeCategory());
}

const AnimationTrackHandlerBase* AnimationController::FindTrackHandler(TrackName track) const
{
    // Unlike GetTrackHandler this never makes a handler, which lets the const queries ask about a
    // track that has none.
    const auto found = std::ranges::find(trackHandlers, track, &AnimationTrackHandlerBase::Track);
    return found == trackHandlers.end() ? nullptr : found->get();
}

AnimationTrackHandlerBase& AnimationController::GetTrackHandler(TrackName track)
{
    // Growing the vector moves only the pointers, so references to handlers given out earlier stay
    // valid.
    const auto found = std::ranges::find(trackHandlers, track, &AnimationTrackHandlerBase::Track);
    return found != trackHandlers.end() ? **found : *trackHandlers.emplace_back(MakeTrackHandler(track, *this));
}

// Playing

AnimationController::Entry AnimationController::PlayAnimation(AnimationData& data, PlayOptions options)
{
    if (const AvatarAgeCategory age = Avatar().GetAvatarAgeCategory(); !data.IsAgeCategoryCompatible(age)) {
        engine::LogWarning("Animation {} is not compatible with avatar age category {}", data.MainAnimationName(),
                           engine::NameOf(age));
        return nullptr;
    }
    // While the hands hold tight, an animation that would disturb passengers is refused without a
    // message.
    if (Hands().IsHoldingTight() && !Hands().DisturbedPassengers(data).empty())
        return nullptr;
    const AnimationData* active = GetActiveAnimationData(data.Track());
    // Asking twice for the same animation gives null the second time and lets it play on. With
    // `tryStop` the request goes through, since the handler needs it to act as a toggle.
    if (!options.tryStop && active && active->MainAnimationName() == data.MainAnimationName())
        return nullptr;
    return GetTrackHandler(data.Track()).PlayAnimation(data, options);
}

AnimationController::Entry AnimationController::PlayAnimation(AnimationName name, TrackName track, PlayOptions options)
{
    // Searches only the catalogue for the avatar's present age; a pair that is missing there is
    // logged as an error and plays nothing.
    if (AnimationData* data = GetAnimationsData().GetAnimationDataByNameAndTrack(name, track))
        return PlayAnimation(*data, options);
    engine::LogError("Animation not found: {}", engine::NameOf(name));
    return nullptr;
}

AnimationController::Entry AnimationController::ForcePlayAnimation(AnimationData& data, float mixDuration)
{
    const std::string clip = SpineExtensions::GetAvailableAnimationName(*skeAnim, data);
    const Entry current = GetTrackEntry(data.Track());
    // Set before the animation is played, so that this very change of clips uses the mix. It
    // applies to the pair of current and new clip, so it is skipped when either is missing or the
    // track shows an empty entry.
    if (mixDuration != -1 && !clip.empty() && current && !current->IsEmpty())
        skeAnim->Data()->SetMix(current->ClipName(), clip, mixDuration);
    return ForcePlayAnimation(data, true, true);
}

AnimationController::Entry AnimationController::ForcePlayAnimation(AnimationData& data, bool skipStart, bool skipEnding)
{
    // Goes straight to the handler, past the checks of PlayAnimation for age, tight hold and an
    // animation that is already active.
    return GetTrackHandler(data.Track()).PlayAnimation(data, {.skipStart = skipStart, .skipEnding = skipEnding});
}

AnimationController::Entry AnimationController::TrySetAnimation(TrackName track, std::string_view clipName, bool loop,
                                                                bool allowReset)
{
    // PlayIdleAnimation relies on this: it passes an empty name when it finds no idle clip, and
    // the track is then left as it is.
    if (clipName.empty() || clipName == ClipNames::kNone)
        return nullptr;
    return GetTrackHandler(track).TrySetAnimation(std::string(clipName), {.loop = loop, .allowReset = allowReset});
}

void AnimationController::TryPlayFallbackAnimation()
{
    const AnimationData* lower = GetActiveAnimationData(TrackName::PoseLower);
    // Only the cross-legged lower pose has a fallback here; with any other lower pose, or none,
    // nothing happens.
    if (lower && lower->GetAnimationName() == AnimationName::SittingCrossLeggedLower)
        PlayAnimation(AnimationName::SittingCrossLeggedUpper, TrackName::PoseUpper, {.tryStop = true});
}

// The idle

void AnimationController::PlayIdleAnimation(bool allowReset)
{
    const AnimationsData& catalogue = GetAnimationsData();
    // The choice goes from special to general: a custom idle, then the idle for an item in the
    // right hand, then the plain one. Each later step runs only while `clip` is still empty, so a
    // custom idle wins even when an item is held.
    std::string clip = customIdleAnimation;
    const ItemDraggable* held = Hands().GetItemFromHand(AnimatedBodyPart::RightArm, AnimationName::None);
    // An item that stands on the floor does not count as carried, so the avatar falls through to
    // the plain idle.
    if (clip.empty() && catalogue.IdleHoldItemInRightHand() && held && !StandsOnFloor(*held))
        clip = catalogue.IdleHoldItemInRightHand()->MainAnimationName() + ClipNames::kFull;
    if (clip.empty() && catalogue.IdleAnimation())
        clip = catalogue.IdleAnimation()->MainAnimationName() + ClipNames::kLoop;
    TrySetAnimation(TrackName::Idle, clip, true, allowReset);
}

void AnimationController::TryPlayIdleAnimation()
{
    // An active idle is kept even if a custom one has been chosen since; PlayIdleAnimation is the
    // call that switches.
    if (const AnimationData* idle = GetActiveAnimationData(TrackName::Idle))
        Log::MessageFormat(LogArea::AvatarAnimations,
                           "Idle animation is already playing {0}, skipping idle animation play.",
                           idle->MainAnimationName());
    else
        PlayIdleAnimation(true);
}

void AnimationController::SetCustomIdleAnimation(const AnimationData& data)
{
    // Adds the loop suffix to the main name. The overload for strings stores its argument as
    // given, so it needs the full clip name.
    customIdleAnimation = data.MainAnimationName() + ClipNames::kLoop;
}

// Queries

AnimationController::List AnimationController::GetActiveAnimations() const
{
    // A new list in the order of the handlers, empty when nothing is active. Callers may stop or
    // start animations while they walk over it.
    List active;
    for (const auto& handler : trackHandlers)
        if (AnimationData* data = handler->State().ActiveAnimation())
            active.emplace_back(data);
    return active;
}

AnimationData* AnimationController::GetActiveAnimationData(TrackName track) const
{
    const AnimationTrackHandlerBase* handler = FindTrackHandler(track);
    // A track without a handler and a handler without an animation both give null.
    return handler ? handler->State().ActiveAnimation() : nullptr;
}

bool AnimationController::IsAnimationActive(const AnimationData& data) const
{
    // Asks about this animation, not just about its track: another one on the same track does not
    // count.
    const AnimationTrackHandlerBase* handler = FindTrackHandler(data.Track());
    return handler && handler->State().IsAnimationActive(data);
}

bool AnimationController::IsAnimationActive(AnimationName name) const
{
    return std::ranges::any_of(GetActiveAnimations(),
                               [name](const Ref<AnimationData>& data) { return data->GetAnimationName() == name; });
}

bool AnimationController::IsAnyPoseAnimationActive(bool includeItemTrack) const
{
    using enum TrackName;
    // A custom idle counts as a pose by itself, whatever the tracks hold.
    if (!customIdleAnimation.empty() || (includeItemTrack && IsAnimationActive(Item)))
        return true;
    // An active animation on PoseBody settles the answer alone: a social gesture gives false,
    // anything else true. The tracks below are looked at only when PoseBody is free.
    if (const AnimationData* body = GetActiveAnimationData(PoseBody))
        return !AnimationNameExtensions::IsSocialBodyAnimation(body->GetAnimationName());
    return IsAnimationActive(PoseLower) || IsAnimationActive(PoseUpper) || IsAnimationActive(BabyHold) ||
           IsAnimationActive(RampAnimations);
}

bool AnimationController::AvatarHandsAreBlocked() const
{
    return IsAnimationActive(AnimationName::ItemCheckoutConveyor) ||
           IsPlayingAnimationOfType<AnimationSettingBlockPlacementsWhileAnimationIsPlaying>();
}

bool AnimationController::IsHandBlockedByAnimation(AnimatedBodyPart hand) const
{
    // Any value other than RightArm is answered as the left hand.
    return hand == AnimatedBodyPart::RightArm ? IsPlayingAnimationOfType<AnimationSettingBlockRightHandPlacements>()
                                              : IsPlayingAnimationOfType<AnimationSettingBlockLeftHandPlacements>();
}

AnimationController::Entry AnimationController::GetTrackEntry(TrackName track) const
{
    return skeAnim->GetTracks().Current(TrackNameIndexExtensions::Index(track));
}

bool AnimationController::IsTrackClear(TrackName track) const
{
    const Entry entry = GetTrackEntry(track);
    // A fade-out that is still running is empty but not completed, so the track does not count as
    // clear yet.
    return !entry || (entry->IsEmpty() && entry->HasCompleted());
}

bool AnimationController::IsPlayingEndingAnimation(TrackName track) const
{
    const Entry entry = GetTrackEntry(track);
    // IsTrackClear must come first: it is true for a missing entry, which keeps the rest of the
    // line from dereferencing null.
    return !IsTrackClear(track) && (entry->IsEmpty() || entry->ClipName().ends_with(ClipNames::kEnd));
}

} // namespace VidorudIvode
