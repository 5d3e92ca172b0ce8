#include "game/core/names/TrackName.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

namespace {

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

} // namespace VidorudIvode
