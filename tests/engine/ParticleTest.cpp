/*
 * Runs a particle system and its child through simulated time and counts their live particles. The
 * fixture builds both systems, and the tests drive them with fixed frames, so counts may differ by
 * one at the borders.
 */
#include "engine/Register.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/Types.h"
#include "engine/time/Time.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

class ParticleTest : public testing::Test {
protected:
    ParticleTest()
    {
        RegisterEngine(Types::Known());
        steam = &NewObject("Steam").Add<ParticleSystem>(); // by default 10 a second, each for a second
        drops = &NewObject("Drops", &steam->GetObject()).Add<ParticleSystem>();
    }
    ~ParticleTest() override { Frame::Quit(); }

    static void Seconds(float seconds)
    {
        // The margin keeps rounding in the summed frame times from adding one frame too many.
        for (const double end = Time::Now() + seconds; Time::Now() < end - 0.001;)
            Frame::Step(1 / 60.0);
    }

    engine::Run run;
    ParticleSystem* steam;
    ParticleSystem* drops;
};

} // namespace

TEST_F(ParticleTest, StoppingLetsLiveParticlesFinish)
{
    Seconds(2);
    EXPECT_NEAR(steam->Particles().size(), 10, 1);
    steam->Stop();
    EXPECT_FALSE(steam->IsPlaying());
    EXPECT_FALSE(drops->IsPlaying());
    Seconds(0.5f);
    // Half a second after the stop, the half emitted last is still alive.
    EXPECT_NEAR(drops->Particles().size(), 5, 1);
    for (const auto& particle : steam->Particles())
        EXPECT_THAT(particle.Remaining(), testing::AllOf(testing::Gt(0), testing::Le(0.5f)));
    Seconds(0.55f);
    EXPECT_TRUE(steam->Particles().empty());

    steam->Play();
    Seconds(1);
    EXPECT_NEAR(drops->Particles().size(), 10, 1);
    steam->StopAndClear();
    EXPECT_TRUE(drops->Particles().empty());
}

TEST_F(ParticleTest, EmissionScalesWithTheFittedSize)
{
    // The rate grows by 2 / 1 times 3 / 1.5, so 10 a second become 40.
    steam->FitTo({2, 3}, {1, 1.5f});
    drops->FitTo({1, 1}, {0, 1}); // a zero reference size
    EXPECT_EQ(steam->Shape().scale, (Vec3{2, 3, 1}));
    Seconds(1);
    EXPECT_NEAR(steam->Particles().size(), 40, 1);
    // Without a reference size there is no ratio, and nothing is emitted.
    EXPECT_TRUE(drops->Particles().empty());
}
