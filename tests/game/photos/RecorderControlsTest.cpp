#include "engine/reflection/Fields.h"
#include "engine/text/Text.h"
#include "engine/ui/Slider.h"
#include "game/core/names/SceneNames.h"
#include "game/photos/recording/GameplayRecorder.h"
#include "game/photos/recording/RecordingDevices.h"
#include "game/photos/recording/VideoRecordingManager.h"
#include "game/scenes/ScenesManagement.h"
#include "services/base/SavedData.h"
#include "tests/support/FakeVideoWriter.h"
#include "tests/support/Finger.h"
#include "tests/support/Playroom.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;
using namespace VidorudIvode::VideoRecording;
using Kivorra::SavedData;
using testing::ElementsAre;

namespace {

// Reports that permission was given, so that choosing the microphone does not depend on the device
// running the tests.
struct AllowedMicrophone : Microphone {
    bool HasPermission() const override { return true; }
};

class RecorderControlsTest : public Playroom {
protected:
    /// The shipped controls, switched on, with a writer that keeps what it is given.
    void StartSwitchedOn()
    {
        Start("ZudUveRavazoFreezer");
        writer = &FakeVideoWriter::Install();
        SavedData::SetInt("recording_max_resolution", 18); // keeps the frames cheap
        engine::Object& holder = engine::NewObject("Holder");
        holder.SetActive(false); // so that the manager is created only after its switch is set
        // Under an inactive parent the copy exists but has not started yet, which leaves time to
        // change its private switch by reflection. Activating the holder afterwards starts it with
        // the new value.
        manager = engine::Copy(engine::Assets::Find<engine::Template>("VideoRecorder")->Root(), &holder)
                      .Get<VideoRecordingManager>();
        engine::FieldByName(engine::ValueOf(*manager), "isSwitchedOff").As<bool>() = false;
        holder.SetActive(true);
        Frames(2);
    }
    engine::Object& Part(std::string_view path) const { return *manager->GetObject().FindChild(path); }
    void Press(const engine::Object& button)
    {
        Finger(*play).Tap(button);
        Frames(2);
    }
    std::string Clock() const { return TextOf(Part("Screen/Controls/Stop/Clock/Time")); }
    static std::string TextOf(const engine::Object& label) { return label.Get<engine::Text>()->GetText(); }

    engine::Ref<VideoRecordingManager> manager;
    FakeVideoWriter* writer = nullptr;
};

TEST_F(RecorderControlsTest, AFilmRunsFromTheCountdownThroughPausesToTheGallery)
{
    StartSwitchedOn();
    manager->StartRecording();
    // At 3.5 seconds the countdown shows its last word and filming has not begun. Two seconds
    // later the clock has counted one full second.
    Wait(3.5);
    EXPECT_EQ(TextOf(Part("Screen/Countdown")), "ACTION!");
    EXPECT_FALSE(GameplayRecorder::IsRecording());
    Wait(2);
    EXPECT_EQ(Clock(), "00:01");
    EXPECT_FALSE(Part("Screen/Controls/Record").IsActive());

    // Opening the bar of people pauses the film, and pressing the same button again closes the bar
    // and lets the film go on.
    Press(Find("BarButton"));
    Wait(1);
    EXPECT_EQ(Clock(), "PAUSED");
    Press(Find("BarButton"));
    Wait(1);
    EXPECT_FALSE(GameplayRecorder::IsRecordingPaused());

    ScenesManagement::Instance()->LoadScene(SceneNames::AvatarSelection); // cannot be filmed
    Wait(0.5);
    // A scene that cannot be filmed pauses the recording and brings up a choice, and continuing is
    // enough to resume.
    EXPECT_TRUE(GameplayRecorder::IsRecordingPaused());
    Press(Part("Screen/RecordingEnd/Continue"));
    EXPECT_FALSE(GameplayRecorder::IsRecordingPaused());

    bool hasLeft = false;
    // The callback is what the player was about to do, and it is run only once the film has been
    // finished.
    EXPECT_TRUE(VideoRecordingManager::TryShowRecordingEndPopup([&] { hasLeft = true; }));
    Wait(0.5);
    Press(Part("Screen/RecordingEnd/Finish"));
    EXPECT_TRUE(hasLeft);
    // The path given to the gallery has to be the one the writer was opened with, or another file
    // would be saved.
    EXPECT_EQ(writer->savedPath, writer->format.path);
    EXPECT_EQ(SavedData::GetInt("screen_recorded"), 1);
    EXPECT_TRUE(Part("Screen/Recorded").IsActive());
    Press(Part("Screen/Recorded/Ok"));
    EXPECT_FALSE(Part("Screen/Recorded").IsActive());
    EXPECT_TRUE(Part("Screen/Controls/Record").IsActive());
}

TEST_F(RecorderControlsTest, TheChosenAudioSourceDecidesWhatIsWrittenAndHeard)
{
    using Block = std::vector<float>;
    // The game plays {0.5, 1} and the voice is {0.25, 0.25}. With the microphone, half the game's
    // sound is mixed with the full voice: 0.25 + 0.25 = 0.5 and 0.5 + 0.25 = 0.75, and the scene's
    // own block is silenced. With game sound the block is written as it is, and with silence
    // nothing is written, but both stay audible.
    const struct {
        const char* button;
        std::vector<Block> written;
        Block heard;
    } cases[] = {
        {"Microphone", {{0.5f, 0.75f}}, {0, 0}}, {"GameSound", {{0.5f, 1}}, {0.5f, 1}}, {"Silence", {}, {0.5f, 1}}};

    StartSwitchedOn();
    RecordingDevices::Get().microphone = std::make_unique<AllowedMicrophone>();
    for (const auto& [button, written, heard] : cases) {
        SCOPED_TRACE(button);
        manager->StartRecording();
        Wait(0.5);
        Press(Part(std::string("Screen/AudioSource/") + button));
        Wait(4.1);
        ASSERT_TRUE(GameplayRecorder::IsRecording());

        Block game{0.5f, 1}, voice{0.25f, 0.25f};
        // The scene's block comes first and the recorder's second, and in the microphone case the
        // two together give a single written block.
        Part("Recorder").Get<SceneAudioRecorder>()->OnAudioFilterRead(game);
        Part("Recorder").Get<GameplayRecorder>()->OnAudioFilterRead(voice);
        // Taking the audio out also empties the writer, so the next source starts with nothing
        // left from this one.
        EXPECT_EQ(std::exchange(writer->audio, {}), written);
        EXPECT_EQ(game, heard);
        Press(Part("Screen/Controls/Stop"));
        Press(Part("Screen/Recorded/Ok"));
    }
}

TEST_F(RecorderControlsTest, AfterAWriteErrorTheStopButtonBringsTheRecordButtonBack)
{
    StartSwitchedOn();
    writer->error = "disk full";
    manager->RecordWithNoAudio(); // the recorder is switched on only when the countdown ends
    Wait(4.2);
    // The writer was offered one frame, failed, and was given no more. The stop button must still
    // work in this state, though there is no film to save.
    EXPECT_EQ(writer->times.size(), 1u);
    Press(Part("Screen/Controls/Stop"));
    EXPECT_TRUE(Part("Screen/Controls/Record").IsActive());
}

TEST_F(RecorderControlsTest, TheSettingsPanelStoresItsValuesAndShowsThemAgain)
{
    const auto slider = [&](const char* row) { return Find(row).GetInChildren<engine::Slider>(true); };
    Start("VideoRecordingSettings");
    Press(Find("Fps"));
    // Slider values are positions in a list of choices, not the values themselves: 3 stands for
    // 2160p in one row and for 8 samples in another, as the labels below show.
    slider("Recorder")->SetValue(1);
    slider("Resolution")->SetValue(3);
    slider("AntiAliasing")->SetValue(3);
    slider("FilterMode")->SetValue(0);

    // Loading the scene again builds the panel anew, so whatever it shows now must come from the
    // stored settings.
    Start("VideoRecordingSettings");
    std::vector<std::string> labels;
    for (const char* row : {"Recorder", "Resolution", "AntiAliasing", "FilterMode"})
        labels.push_back(TextOf(*Find(row).FindChild("Label")));
    EXPECT_THAT(labels,
                ElementsAre("Recorder: Gameplay", "Resolution: UHD_2160p", "AntiAliasing: 8", "Filter Mode: Point"));
    EXPECT_EQ(slider("AntiAliasing")->Value(), 3);
    EXPECT_TRUE(Find("Fps").Get<engine::Toggle>()->IsSet());
}

} // namespace
