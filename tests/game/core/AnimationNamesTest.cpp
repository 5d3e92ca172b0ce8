/*
 * Guards the numbers behind AnimationName and the conversion between TrackName and its index.
 * Sample names from 15 up to 9021 pin the numbering of the first, and a walk over the registered
 * entries covers the second.
 */
#include "game/core/names/AnimationName.h"
#include "game/core/names/TrackName.h"

#include <gtest/gtest.h>

using namespace VidorudIvode;

/// Saved records hold these numbers: a name inserted in the middle of a run would shift them.
TEST(AnimationNamesTest, EnumValuesAreStable)
{
    for (const auto& [name, value] : {std::pair("Social06Body", 15),
                                      {"EmotionLaughing", 141},
                                      {"SittingCrossLeggedLower", 209},
                                      {"SittingCrossLeggedUpper", 317},
                                      {"PoseStandingInBed", 411},
                                      {"VolleyBallSetting", 1170},
                                      {"FoodTruckWork", 1215},
                                      {"ItemEatingSmallFullGlowOnEnd", 1278},
                                      {"BabyHold", 9021}})
        EXPECT_EQ(engine::FromName<AnimationName>(name), static_cast<AnimationName>(value)) << name;
}

// Each track is turned into an index and back. If two tracks shared an index, FromIndex could
// return only one of them, and the other would fail here under its name.
TEST(AnimationNamesTest, EveryTrackHasASkeletonTrackOfItsOwn)
{
    for (const auto& entry : NamesOf(TrackName()).Entries()) {
        const auto track = static_cast<TrackName>(entry.value);
        EXPECT_EQ(TrackNameIndexExtensions::FromIndex(TrackNameIndexExtensions::Index(track)), track) << entry.name;
    }
}
