#include "game/core/records/RecordFiles.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Folders.h"
#include "services/base/SavedData.h"
#include "tests/support/DiskSteps.h"
#include "tools/support/TempFolder.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <random>
#include <string>

namespace fs = std::filesystem;
using namespace VidorudIvode;

namespace {

constexpr std::string_view kTokens = "abcdefgh";

/// A game whose records and one value hold eight tokens. They are only ever moved, so there is always one of each.
class Tokens {
public:
    explicit Tokens(const std::string& folder)
    {
        engine::Folders::Set({.data = folder + "/data", .preferences = folder, .content = folder});
        Kivorra::SavedData::Init(true);
        RecordFiles::FinishInterrupted();
    }
    ~Tokens() { engine::Background::Finish(); }

    std::string In(int place) const
    {
        if (place == kValue)
            return RecordFiles::Value("tokens");
        const auto text = RecordFiles::Read(File(place));
        return text ? text->substr(kHead.size(), text->size() - kHead.size() - 2) : "";
    }
    void Put(int place, const std::string& tokens)
    {
        if (place == kValue)
            RecordFiles::SetValue("tokens", tokens);
        else
            RecordFiles::Write(File(place), fmt::format("{}{}\"}}", kHead, tokens));
    }
    std::string All() const
    {
        std::string all;
        for (int place = 0; place <= kValue; ++place)
            all += In(place);
        std::ranges::sort(all);
        return all;
    }

    void MoveOne(std::mt19937& random)
    {
        const int from = AnyPlace(random), to = AnyPlace(random);
        std::string tokens = In(from);
        if (from == to || tokens.empty())
            return;
        const char moved = tokens.back();
        tokens.pop_back();
        if (tokens.empty() && from != kValue)
            RecordFiles::Delete(File(from));
        else
            Put(from, tokens);
        Put(to, In(to) + moved);
    }
    void EmptyAFolder(std::mt19937& random)
    {
        const int folder = AnyPlace(random) / 3 % 3;
        std::string tokens = In(kValue);
        for (int place = folder * 3; place < folder * 3 + 3; ++place)
            tokens += In(place);
        RecordFiles::DeleteFolder(fmt::format("Data/{}", folder));
        Put(kValue, tokens);
    }

private:
    static constexpr std::string_view kHead = R"({"tokens":")";
    static constexpr int kValue = 9; // after three files in each of three folders

    static std::string File(int place) { return fmt::format("Data/{}/{}.data", place / 3, place % 3); }
    static int AnyPlace(std::mt19937& random) { return static_cast<int>(random() % (kValue + 1)); }
};

} // namespace

TEST(RecordFilesTest, NothingIsLostOrDoubledWhereverASaveIsCutOff)
{
    for (unsigned seed = 0; seed < 10; ++seed) {
        const TempFolder folder;
        int steps = 0;
        {
            const engine::Run run;
            Tokens tokens(folder / "now");
            {
                const SaveTogether together;
                tokens.Put(0, std::string(kTokens));
            }
            engine::Background::Finish();
            const DiskSteps each(
                [&] { fs::copy(folder / "now", folder / std::to_string(steps++), fs::copy_options::recursive); });
            std::mt19937 random(seed);
            for (int i = 0; i < 60; ++i) {
                const auto change = random() % 6 == 0 ? &Tokens::EmptyAFolder : &Tokens::MoveOne;
                switch (random() % 8) {
                case 0:
                    RecordFiles::KeepWaiting();
                    break;
                case 1: {
                    const SaveScene scene;
                } break;
                case 2:
                case 3: {
                    const SaveTogether together;
                    (tokens.*change)(random);
                } break;
                default: {
                    const SaveWithNext waiting;
                    (tokens.*change)(random);
                }
                }
                ASSERT_EQ(tokens.All(), kTokens);
            }
        }
        for (int step = 0; step < steps; ++step) {
            const engine::Run run;
            ASSERT_EQ(Tokens(folder / std::to_string(step)).All(), kTokens) << "seed " << seed << ", step " << step;
        }
    }
}
