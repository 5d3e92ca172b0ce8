/*
 * Reports use of the pose panel as analytics events. A played animation is sorted by its track
 * into poses, emotions or items, and other tracks send nothing. Those counts go out as interval
 * events through Count, while switching a page is sent as a once event.
 */
#include "game/people/poses/AnalyticsAnimationSelection.h"

#include "game/analytics/RuvuDiverWrapper.h"
#include "game/people/animation/data/AnimationData.h"

using VidorudIvode::AnimationName;
using VidorudIvode::TrackName;

namespace RuvuDiverAnalytics {

namespace {

void Count(const SubCategories::SubCategory& subCategory, std::string stat)
{
    RuvuDiverWrapper::SendIntervalEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::ANIMATIONS, subCategory, std::move(stat)}, Intervals::INTERVAL_5,
        Limits::LIMIT_25);
}

} // namespace

// The leading spaces are part of the stats' names.
void AnalyticsAnimationSelection::TrackPlayedAnimation(const VidorudIvode::AnimationData& animation)
{
    const AnimationName name = animation.GetAnimationName();
    switch (animation.Track()) {
    // All three body tracks share one stat, so they cannot be told apart in it.
    case TrackName::PoseLower:
    case TrackName::PoseUpper:
    case TrackName::PoseBody:
        return Count(SubCategories::POSES, " any_pose_animation_played");
    case TrackName::Emote:
        return Count(SubCategories::EMOTIONS, " any_emotion_animation_played");
    case TrackName::Item:
        Count(SubCategories::ITEMS, " any_item_animation_played");
        RuvuDiverWrapper::LogDisabledEvent("{item name}_{animation name}_animation_played");
        // Compares enumerator order: a name inserted between these two in AnimationName would be
        // counted as well. An animation in the range counts twice, under items and under clothes
        // removal.
        if (name >= AnimationName::TakingOffHeadPieces && name <= AnimationName::TakingOffHandAccessories)
            Count(SubCategories::CLOTHES_REMOVAL, "removed_clothes_with_animation");
        return;
    default:
        return;
    }
}

void AnalyticsAnimationSelection::SendOpenPageEvent()
{
    RuvuDiverWrapper::SendOnceEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::ANIMATIONS, SubCategories::OTHERS, "any_animation_page_switched"});
}

} // namespace RuvuDiverAnalytics
