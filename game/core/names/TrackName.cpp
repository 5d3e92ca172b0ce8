/*
 * Holds the rules for animation tracks: their skeleton index, which of them exclude each other,
 * and the panel category and log area they belong to. The functions keep no state and work from
 * one constant table and a few switches.
 */
#include "game/core/names/TrackName.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

namespace {

// The index is not the enum value: Item is 2 there but 4 here. Indices must stay unique, or
// FromIndex would find just the first match.
constexpr std::pair<TrackName, int> indices[] = {
    {TrackName::Idle, 0},
    {TrackName::Emote, 1},
    {TrackName::RampAnimations, 2},
    {TrackName::BabyHold, 3},
    {TrackName::Item, 4},
    {TrackName::PoseLower, 5},
    {TrackName::PoseUpper, 6},
    {TrackName::PoseBody, 7},
    {TrackName::Social, 99},
    {TrackName::Blink, 100},
    {TrackName::OverrideHandAnimations, 101},
    {TrackName::OverrideLowerOffset, 102},
    {TrackName::HeightTrack, 103},
    {TrackName::Aura, 104},
};

} // namespace

int TrackNameIndexExtensions::Index(TrackName track)
{
    const auto* found = std::ranges::find(indices, track, &std::pair<TrackName, int>::first);
    return found == std::end(indices) ? -1 : found->second;
}

TrackName TrackNameIndexExtensions::FromIndex(int index)
{
    const auto* found = std::ranges::find(indices, index, &std::pair<TrackName, int>::second);
    // An index in the gap, such as 50, gives None, as does -1, so Index and FromIndex agree on
    // None.
    return found == std::end(indices) ? TrackName::None : found->first;
}

bool TrackNameExtensions::IsPoseTrack(TrackName track, bool includeItemCategory)
{
    using enum TrackName;
    return track == PoseLower || track == PoseUpper || track == PoseBody || (includeItemCategory && track == Item);
}

std::vector<TrackName> TrackNameExtensions::GetIncompatibleTracks(TrackName track)
{
    using enum TrackName;
    // The relation is not symmetric: starting Item leaves PoseLower playing, but starting
    // PoseLower stops Item. PoseLower and PoseUpper can play together.
    switch (track) {
    case Item:
        return {PoseUpper, PoseBody, Item};
    case PoseLower:
    case PoseUpper:
        return {PoseBody, Item};
    case PoseBody:
        return {PoseLower, PoseUpper, Item};
    default:
        return {};
    }
}

AnimationCategory TrackNameExtensions::GetAnimationCategory(TrackName track)
{
    switch (track) {
    case TrackName::Emote:
        return AnimationCategory::Emote;
    case TrackName::Item:
        return AnimationCategory::ItemRight;
    case TrackName::Social:
        return AnimationCategory::Social;
    default:
        return IsPoseTrack(track, false) ? AnimationCategory::Pose : AnimationCategory::NotSet;
    }
}

LogArea TrackNameExtensions::GetLogArea(TrackName track, std::string_view clipName)
{
    // Checked first, so a clip with lowercase "social" in its name counts as social even on the
    // Idle or Blink track.
    if (track == TrackName::Social || clipName.find("social") != clipName.npos)
        return LogArea::SocialAnimations;
    if (track == TrackName::Idle)
        return LogArea::WalkAnimations;
    return track == TrackName::Blink ? LogArea::BlinkAnimations : LogArea::AvatarAnimations;
}

} // namespace VidorudIvode
