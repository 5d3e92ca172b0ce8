/*
 * Plays one scene per seed for a long stretch, goes back to the map and checks that nothing seen
 * on the way is lost or doubled, with what the player used up passed along separately.
 */
#include "tests/support/ErrorLog.h"
#include "tests/support/Soak.h"
#include "tests/support/WildPlayer.h"

#include <set>
#include <string>
#include <vector>

namespace {

class WildPlayTest : public Soak, public testing::WithParamInterface<int> {
public:
    static int SeedCount() { return Setting("WILD_SEEDS", 6); }
};

} // namespace

INSTANTIATE_TEST_SUITE_P(Seeds, WildPlayTest, testing::Range(0, WildPlayTest::SeedCount()));

TEST_P(WildPlayTest, NothingIsLostOrDoubled)
{
    VisitWhatRestocks();
    const std::vector<std::string> scenes = WildPlayer::Playgrounds();
    // Steps of 7 spread neighbouring seeds over the list and the modulo wraps them: with 10
    // scenes, seed 2 starts in scene 14 % 10 = 4.
    Start(scenes[GetParam() * 7 % scenes.size()]);
    const ErrorLog errors;
    std::set<std::string> seen = ExpectNothingLostOrDoubled({}, {}), usedUp;

    WildPlayer player(*play, GetParam());
    player.OnSeen.Add(this, [&](const std::string& id) { seen.insert(id); });
    player.OnUsedUp.Add(this, [&](const std::string& id) { usedUp.insert(id); });
    player.PlayFor(3000);
    player.Rest();
    Start("MainMap");

    ExpectNothingLostOrDoubled(seen, usedUp);
    // An avatar refuses a second care tool with this error, which two fingers can rightly cause.
    EXPECT_THAT(errors.Text(), testing::MatchesRegex("(Tween item not null\n)*"));
}
