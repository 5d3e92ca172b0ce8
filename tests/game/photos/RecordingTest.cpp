/*
 * Checks recording from the test's side: gameplay video, the countdown, saved sound clips and the
 * Android bridge. Each test starts the same scene, builds the one component it needs from a short
 * JSON text and then lets frames pass by hand. What would go to a device is caught by fakes: the
 * video writer keeps the format and time stamps, and the activity keeps its calls as strings in
 * the order they came. Most checks compare those records, so the order of calls within a test
 * matters.
 */
#include "engine/platform/Files.h"
#include "engine/reflection/Records.h"
#include "engine/sound/SoundFile.h"
#include "game/core/names/SceneNames.h"
#include "game/photos/recording/AndroidUtils.h"
#include "game/photos/recording/GameplayRecorder.h"
#include "game/photos/recording/SaveWav.h"
#include "game/photos/recording/TimeCounter.h"
#include "game/photos/recording/VideoRecordingManager.h"
#include "game/scenes/ScenesManagement.h"
#include "services/base/SavedData.h"
#include "tests/support/FakeVideoWriter.h"
#include "tests/support/Playroom.h"

#include <gmock/gmock.h>

using namespace engine;
using namespace VidorudIvode;
using namespace VidorudIvode::VideoRecording;
using testing::ElementsAre;

namespace {

class RecordingTest : public Playroom {
protected:
    void SetUp() override { Start("ZudUveRavazoFreezer"); }

    // Builds a throwaway template from the JSON and returns a component of its copy, so nothing
    // refers to the template once it goes out of scope. One frame passes before the caller sees
    // the component. Text that does not parse to a Document makes std::get throw.
    template <class T>
    T& Make(std::string_view json)
    {
        Template made;
        made.Read(std::get<Document>(Document::Parse(json)).Root(), {});
        T& component = Copy(*made.Get<T>());
        Frames(1);
        return component;
    }
    GameplayRecorder& MakeRecorder()
    {
        return Make<GameplayRecorder>(
            R"({"components": {"Camera": {}, "GameplayRecorder": {"renderCamera": "."}}, "disabled": ["Camera"]})");
    }
};

struct FakeActivity : AndroidActivity {
    void setupVideo(int width, int height, int bitRate, int, bool, std::string_view encoder) override
    {
        calls.push_back(fmt::format("{}x{} {} {}", width, height, bitRate, encoder));
    }
    void startRecording() override { calls.push_back("start"); }
    void requestPermission(const std::string& permission) override { calls.push_back(permission); }
    void showToast(const std::string&) override { calls.push_back("toast"); }

    std::vector<std::string> calls;
};

TEST_F(RecordingTest, TheManagerIsSwitchedOffAndHoldsNothingUp)
{
    Frames(1);
    EXPECT_EQ(Scenes::Active().Roots().front()->FindChild("/Room/Recording"), nullptr);
    bool hasRun = false;
    // The return value says that no popup was shown, yet the callback has run. A caller that
    // continues its work in the callback is therefore not left waiting.
    EXPECT_FALSE(VideoRecordingManager::TryShowRecordingEndPopup([&] { hasRun = true; }));
    EXPECT_TRUE(hasRun);
}

TEST_F(RecordingTest, TimeStampsLeaveOutPausesAndAFailedFrameStops)
{
    FakeVideoWriter& writer = FakeVideoWriter::Install();
    Kivorra::SavedData::SetInt("recording_max_resolution", 90);
    GameplayRecorder& recorder = MakeRecorder();
    recorder.RecordVideoWithNoAudio();
    EXPECT_THAT(writer.format.path, testing::EndsWith("/VidorudIvode000.mov"));
    EXPECT_EQ(writer.format.width, 160);

    // Three frames before the pause and three after it give six stamps; the frames that pass
    // during Wait must add none.
    Frames(3);
    recorder.PauseRecording(true);
    Wait(1);
    recorder.PauseRecording(false);
    Frames(3);
    ASSERT_EQ(writer.times.size(), 6u);
    EXPECT_NEAR(static_cast<double>(writer.times.back()), 6'100'000, 100);

    // The writer reports its error on the next frame, and the recorder must end the recording by
    // itself.
    writer.error = "disk full";
    Frames(1);
    EXPECT_FALSE(GameplayRecorder::IsRecording());
}

TEST_F(RecordingTest, ARecordingRefusesOnlyScenesThatCannotBeFilmed)
{
    MakeRecorder().RecordVideoWithNoAudio();
    ScenesManagement& scenes = *ScenesManagement::Instance();
    // The refused scene has to come first: once a load is accepted, IsLoading would be true
    // whatever happened to this request.
    scenes.LoadScene(SceneNames::AvatarCustomization);
    EXPECT_FALSE(scenes.IsLoading());
    scenes.LoadScene(SceneNames::ParkAreaMain);
    EXPECT_TRUE(scenes.IsLoading());
}

TEST_F(RecordingTest, TheCountdownRunsItsActionAfterFourSeconds)
{
    auto& counter = Make<TimeCounter>(R"({"components": {"TextRenderer": {}, "TimeCounter": {"timeText": "."}}})");
    int runs = 0;
    counter.StartTimer([&] { ++runs; });
    Wait(3.9);
    EXPECT_EQ(runs, 0);
    Wait(2);
    EXPECT_EQ(runs, 1);
    EXPECT_FALSE(counter.IsOn());
}

TEST_F(RecordingTest, ATrimmedClipIsSavedAsAWavFileOfWholeFrames)
{
    // With two channels the samples form four frames. At a threshold of 0.1 the first loud sample
    // is 0.5 in the second frame and the last is -2 in the third, so these two frames are kept
    // whole, including their quiet halves.
    const PcmClip clip{"Take", {0, 0, 0, 0.5f, -2, 0, 0.01f, 0}, 2, 8000};
    ASSERT_TRUE(SaveWav::Save("takes/first", SaveWav::TrimSilence(clip, 0.1f)));
    std::string bytes;
    Files::Read(DataFolder() + "/takes/first.wav", bytes);
    SoundFile file(bytes);
    EXPECT_EQ(file.Rate(), 8000);
    // Asking for nine samples returns the four that exist. 0.5 * 32767 is cut to 16383, and -2 is
    // limited to -1 before scaling, which gives -32767.
    EXPECT_THAT(file.Read(9), ElementsAre(0, 16383, -32767, 0));
    EXPECT_FALSE(SaveWav::Save("../outside", clip));
}

TEST_F(RecordingTest, TheBridgeRecordsOnceThePermissionIsGiven)
{
    auto owned = std::make_unique<FakeActivity>();
    // Taken before the move, which leaves the pointer empty. The activity itself stays where it is
    // on the heap, so its calls can still be read.
    const FakeActivity& activity = *owned;
    AndroidUtils::SetActivity(std::move(owned));
    auto& bridge = Make<AndroidUtils>(R"({"components": {"AndroidUtils": {}}})");
    AndroidUtils::StartRecording();
    bridge.OnDeny();
    bridge.OnAllow(); // no request is pending
    AndroidUtils::StartRecording();
    bridge.OnAllow();
    // Setup is heard once although recording is requested twice. Each request asks for the
    // permission again; the denial gives the toast, and only the OnAllow that answers a request
    // gives the start.
    EXPECT_THAT(activity.calls, ElementsAre("720x405 4898880 H264", "android.permission.RECORD_AUDIO", "toast",
                                            "android.permission.RECORD_AUDIO", "start"));
}

} // namespace
