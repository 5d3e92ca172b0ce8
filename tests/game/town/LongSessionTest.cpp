#include "engine/core/Random.h"
#include "engine/platform/Background.h"
#include "engine/platform/Device.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Tween.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Soak.h"
#include "tests/support/WildPlayer.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

namespace {

class LongSessionTest : public Soak {
protected:
    struct Holdings {
        size_t objects;
        int textures, tweens;
        int64_t heap; // always 0 under AddressSanitizer, which reports leaks by itself
    };

    /// Visits the scenes, and then takes stock in a room that nothing changes.
    Holdings Tour(const std::vector<std::string>& scenes)
    {
        engine::Random::Seed(1); // other random outfits would add their pictures to the asset cache
        for (const std::string& scene : scenes) {
            GoTo(scene);
            play->SlowFrames(10);
        }
        GoTo("VerurEvezStaffRoom");
        engine::Background::Finish(); // pending writes hold copies of their data
        std::vector<engine::Object*> all;
        for (const engine::Scene* scene : engine::Scenes::All())
            all.insert(all.end(), scene->Roots().begin(), scene->Roots().end());
        for (size_t i = 0; i < all.size(); ++i)
            for (engine::Object* child : all[i]->Children())
                all.push_back(child);
        const Holdings now{all.size(), engine::Texture::Count(), engine::Tween::Count(),
                           static_cast<int64_t>(engine::Device::UsedHeapBytes())};
        fmt::print("{} objects, {} textures, {} tweens, {} KB\n", now.objects, now.textures, now.tweens,
                   now.heap / 1024);
        return now;
    }
};

} // namespace

/// The first tours fill the caches. A short test tours fewer scenes.
TEST_F(LongSessionTest, SceneChangesLeaveNothingBehind)
{
    const int changes = Setting("SOAK_ROUNDS", 8);
    std::vector<std::string> scenes = WildPlayer::Playgrounds();
    scenes.push_back("MainMap");
    std::ranges::shuffle(scenes, random);
    scenes.resize(std::min<size_t>(scenes.size(), changes / 3));

    Start("MainMap");
    const ErrorLog errors;
    Tour(scenes);
    const Holdings first = Tour(scenes);
    Holdings last = first;
    for (int done = 0; done < changes; done += std::ssize(scenes) + 1)
        last = Tour(scenes);

    EXPECT_LE(last.objects, first.objects);
    EXPECT_LE(last.textures, first.textures);
    EXPECT_LE(last.tweens, first.tweens);
    EXPECT_LE(last.heap - first.heap, 6 << 20); // it swings by up to two blocks of 2 MB from tour to tour
    EXPECT_EQ(errors.Text(), "");
}
