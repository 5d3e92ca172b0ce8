/*
 * Exercises SoundManager on a small pack of silent clips that is built in memory. The fixture
 * writes the clips, the templates and a scene, opens the pack, loads the scene and then steps
 * frames by hand, so that fades and clip ends fall at known times. Results are read from the
 * handles, from the sources and from Sound::AllPlaying(), which shows what sounds at that moment.
 * The two AudioClipNameTest cases stand apart: they check the numbers of the clip names and the
 * sounds behind them in the game that Play runs.
 */
#include "game/sound/SoundManager.h"
#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"
#include "engine/sound/Register.h"
#include "engine/sound/SoundFile.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Time.h"
#include "game/Register.h"
#include "game/core/names/AudioClipName.h"
#include "game/sound/SoundLoadController.h"
#include "tests/support/Play.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <algorithm>

using namespace SoundSystem;
using engine::Frame;
using engine::Sound;
using engine::SoundSource;

namespace {

constexpr AudioClipName kPop = AudioClipName::SFX_BubblePop;   // 0.3 s
constexpr AudioClipName kHum = AudioClipName::SFX_FreezerLoop; // 60 s
constexpr AudioClipName kTune = AudioClipName::Soundtrack_SoundtrackTownTheme;
constexpr AudioClipName kOtherTune = AudioClipName::Soundtrack_SoundtrackDressUp;

class SoundManagerTest : public testing::Test {
protected:
    SoundManagerTest()
    {
        // Kinds and types are registered before the scene loads, because the templates below name
        // their components as text.
        engine::Assets::AddCoreKinds();
        engine::RegisterSound(engine::Types::Known());
        RegisterGame(engine::Types::Known());
        AddClip(kPop, "SFX", 0.3f);
        for (const AudioClipName name : {kHum, kTune, kOtherTune})
            AddClip(name, name == kHum ? "SFX" : "Soundtrack", name == kHum ? 60 : 11);
        Add("AudioSource", "template", R"({"components": {"SoundSource": {}}})");
        Add("SoundManager", "template",
            R"({"components": {"SoundManager": {"audioSourcePrefab": "@AudioSource", "soundtrackSource": "Music"}},
                "children": [{"name": "Music", "components": {"SoundSource": {"loop": true}}}]})");
        // Has to come after the AddClip calls, since they collect the paths in always that are
        // listed here. The doubled braces are fmt's escape for single ones.
        Add("Loader", "template",
            fmt::format(R"({{"components": {{"SoundLoadController": {{"alwaysLoadedAudioClips": [{}]}}}}}})", always));
        Add("Scenes/Home", "scene", R"({"objects": [{"extends": "SoundManager"}, {"extends": "Loader"}]})");
        std::string error;
        engine::Assets::Open(engine::Pack::FromBytes(content.Bytes(), error));
        engine::Scenes::Load("Home");
        // Six frames pass before a test body asks for the manager's instance.
        Seconds(0.1f);
    }
    // The destructor body runs before the members go, so the frame loop quits while the pack and
    // the run still exist.
    ~SoundManagerTest() override { Frame::Quit(); }

    void Add(std::string path, std::string kind, std::string_view json)
    {
        content.Add(std::move(path), std::move(kind),
                    std::get<engine::Document>(engine::Document::Parse(json)).Bytes());
    }
    // Stores two entries for a clip: a data record under the path that SoundLoadController
    // computes, and the sound itself under the bare name, by which the record refers to it. The
    // length is given in samples at 48000 a second, so 0.3 s becomes 14400 zeros.
    void AddClip(AudioClipName name, const std::string& folder, float seconds)
    {
        const std::string path = SoundLoadController::GetAudioPath(folder, name);
        // Builds the inside of a JSON array: the first path gets no comma in front, later ones do.
        always += fmt::format("{}\"{}\"", always.empty() ? "" : ", ", path);
        Add(path, "data",
            fmt::format(R"({{"type": "AudioClipSO", "fields": {{"audioClips": ["{0}"], "AudioClipName": "{0}",
                            "MixerGroup": "{1}"}}}})",
                        engine::NameOf(name), folder));
        const std::vector<float> silence(static_cast<size_t>(seconds * 48000));
        content.Add(std::string(engine::NameOf(name)), "sound",
                    engine::WriteSoundFile(silence, 1, 48000, engine::SoundFormat::Plain));
    }

    // Runs whole frames of 1/60 s, rounded to the nearest count: 0.45 s is 27 frames and 0.1 s is
    // 6.
    static void Seconds(float seconds)
    {
        for (auto frames = std::lround(seconds * 60); frames > 0; --frames)
            Frame::Step(1 / 60.0);
    }
    static SoundManager& Manager() { return *SoundManager::Instance(); }

    // Declared first, so it is there before the constructor body registers anything and is
    // destroyed after the pack.
    engine::Run run;
    engine::PackWriter content;
    std::string always;
};

} // namespace

TEST(AudioClipNameTest, NamesKeepTheirValues)
{
    for (const auto& [name, value] :
         {std::pair("SFX_PaintTube", 2205), std::pair("SFX_PlasmaBallStrong", 2207), std::pair("SFX_Shimmer", 2300),
          std::pair("SFX_ToySqueak", 2365), std::pair("UI_CollectionAddPopUp", 3007),
          std::pair("Soundtrack_SoundtrackHalloweenOrgan03", 1026)})
        EXPECT_EQ(NamesOf(AudioClipName()).Value(name), value) << name;
}

TEST(AudioClipNameTest, EachNameHasItsSound)
{
    Play play;
    play("step", "frames", 2);
    for (const auto& [name, value] : NamesOf(AudioClipName()).Entries()) {
        AudioClipSO* clip = SoundLoadController::Instance()->TryGetAudioClipSO(static_cast<AudioClipName>(value));
        // Holds in both directions: the value 0 must have no clip, and every other value must have
        // one.
        ASSERT_EQ(clip != nullptr, value != 0)
            << name << " needs a row in a .sounds.json or .tune.json (docs/content.md)";
        if (clip) {
            // The thousands of a value are its mixer group: 1026 belongs to group 1, 2205 to group
            // 2 and 3007 to group 3.
            EXPECT_EQ(static_cast<int>(clip->GetMixerGroup()), value / 1000) << name;
            EXPECT_GT(clip->GetAudioClip()->Length(), 0.05f) << name;
        }
    }
}

TEST_F(SoundManagerTest, AStoppedSoundFadesAndItsSourceIsReused)
{
    const std::string id = Manager().PlaySound(kHum)->SetLoop(true).Id();
    Seconds(1);
    Manager().StopSound(id);
    // Brackets the length of the fade: 0.45 s after the stop the hum is still there but below 0.2,
    // and at 0.55 s it is gone.
    Seconds(0.45f);
    ASSERT_EQ(Sound::AllPlaying().size(), 1u);
    EXPECT_LT(Sound::AllPlaying()[0].volume, 0.2f);
    Seconds(0.1f);
    EXPECT_TRUE(Sound::AllPlaying().empty());

    const AudioHandle next = Manager().PlaySound(kHum);
    // The first three characters are left out because they may differ between two uses of one
    // source.
    EXPECT_EQ(next->Id().substr(3), id.substr(3)); // the same source
    // An id from an earlier use must not stop the sound that has the source now, nor may an empty
    // id stop anything. The second of waiting is longer than the fade, so a wrong stop would show.
    Manager().StopSound(id);
    Manager().StopSound("");
    Seconds(1);
    EXPECT_TRUE(next->IsAudioPlaying());
}

TEST_F(SoundManagerTest, AClipSoundsThreeTimesAtOnceButLoopsGoOn)
{
    // No frame is stepped in the loop, so all ten requests fall into the same moment. Two of the
    // five pops are dropped, while the five looping hums stay.
    for (int i = 0; i < 5; ++i) {
        Manager().PlaySound(kHum)->SetLoop(true);
        Manager().PlaySound(kPop);
    }
    const auto playing = Sound::AllPlaying();
    EXPECT_EQ(std::ranges::count(playing, engine::NameOf(kHum), &Sound::Playing::clip), 5);
    EXPECT_EQ(std::ranges::count(playing, engine::NameOf(kPop), &Sound::Playing::clip), 3);
}

TEST_F(SoundManagerTest, ManySoundsShareFewSources)
{
    // A pop lasts 0.3 s and a new one comes every 0.1 s, so about three overlap. A finished source
    // has to be used again, or a thousand would pile up.
    for (int i = 0; i < 1000; ++i) {
        Manager().PlaySoundSpatial(kPop, {1, 2});
        Seconds(0.1f);
    }
    EXPECT_LE(Manager().GetAllInChildren<SoundSource>(true).size(), 1 + 4u); // plus the soundtrack's
}

TEST_F(SoundManagerTest, APausedSoundGoesOnAsIfItHadPlayedMeanwhile)
{
    SoundSource& own = engine::NewObject("Own").Add<SoundSource>();
    const AudioHandle handle = Manager().PlaySoundAudioSource(own, kHum);
    // A source that the caller brings along gets an empty id, so the handle is the way to control
    // it.
    EXPECT_EQ(handle->Id(), "");
    Seconds(3);
    handle->PauseSource(false);
    Seconds(4);
    EXPECT_FLOAT_EQ(own.PlayPosition(), 3);
    // Resuming skips the time spent paused: 3 s played and 4 s paused give position 7.
    handle->UnPauseSource(false);
    EXPECT_NEAR(own.PlayPosition(), 7, 1e-3);
    Seconds(6);
    // Resuming a sound that is not paused must not move it: 7 and 6 more seconds are 13.
    handle->UnPauseSource(false);
    EXPECT_NEAR(own.PlayPosition(), 13, 1e-3);

    handle->PauseSource(true); // another fade starts before it is silent
    Seconds(0.3f);
    // The new fade replaces the one that would have ended in a pause, so the sound is still
    // playing a second later.
    handle->FadeVolume(1);
    Seconds(1);
    EXPECT_TRUE(handle->IsAudioPlaying());
    // A start beyond the end is held to the clip's length, here 60 s.
    handle->SetStartTime(99);
    EXPECT_NEAR(own.PlayPosition(), 60, 1e-3);
}

TEST_F(SoundManagerTest, ASoundFollowsItsObjectButNotInDepthAndEndsWithIt)
{
    engine::Object& cup = engine::NewObject("Cup");
    cup.GetTransform().SetPosition({3, 4, 50});
    const AudioHandle handle = Manager().PlaySoundSpatial(kHum, cup);
    // The source takes x and y from the cup but keeps z at 5, whether the cup is at depth 50 or
    // -70.
    EXPECT_EQ(handle->AudioSource()->GetTransform().Position(), (engine::Vec3{3, 4, 5}));
    cup.GetTransform().SetPosition({6, 4, -70}); // as when it is picked up
    Seconds(0.1f);
    EXPECT_EQ(handle->AudioSource()->GetTransform().Position(), (engine::Vec3{6, 4, 5}));
    engine::Destroy(cup);
    Seconds(0.1f);
    EXPECT_FALSE(handle->IsAudioPlaying());
    handle->SetLoop(true).SetVolume(1).FadeVolume(0); // calls on a dead source are harmless
    Manager().StopSound(handle->Id());
    EXPECT_TRUE(Sound::AllPlaying().empty());
}

TEST_F(SoundManagerTest, TheSwitchSilencesEverythingAndBringsItBack)
{
    std::vector<bool> heard;
    Manager().OnToggleSoundAction.Add(&Manager(), [&](bool on) { heard.push_back(on); });
    Manager().ToggleSFXVolume(false);
    EXPECT_FALSE(Manager().IsSFXEnabled());
    EXPECT_TRUE(Manager().IsMusicEnabled());
    EXPECT_NE(Manager().PlaySound(kPop)->Id(), ""); // plays muted

    Manager().OnToggleSound();
    EXPECT_FALSE(Manager().IsMusicEnabled());
    // With the master switch off a sound is not started at all and the id is empty, unlike the
    // muted sound above, which has one.
    EXPECT_EQ(Manager().PlaySound(kPop)->Id(), "");
    Manager().PlaySoundtrack(kTune);
    EXPECT_EQ(Manager().GetSoundtrackTime(), 0);

    Manager().OnToggleSound();
    // Switching the master on also brings back the effects that were turned off on their own
    // before.
    EXPECT_TRUE(Manager().IsSFXEnabled() && Manager().IsMusicEnabled());
    // Two entries for three switches: the listener hears of the master switch, not of
    // ToggleSFXVolume.
    EXPECT_THAT(heard, testing::ElementsAre(false, true));
    EXPECT_EQ(Manager().PlaySound(AudioClipName::None)->Id(), "");
    EXPECT_EQ(Manager().PlaySound(AudioClipName::SFX_Quack)->Id(), ""); // not in the content
}

TEST_F(SoundManagerTest, SoundtracksFadeIntoEachOtherAndPauseBetweenScenes)
{
    // Gives a name when exactly one sound is playing, and an empty string for none as well as for
    // several. A name therefore proves that the tune sounds alone.
    const auto playing = [] {
        const auto all = Sound::AllPlaying();
        return all.size() == 1 ? all[0].clip : std::string();
    };
    Manager().PlaySoundtrack(kTune);
    Seconds(1);
    Manager().PlaySoundtrack(kTune);
    Seconds(1);
    // Asking for the tune that is already on lets it run: the time is 2 s, not 1 s from a new
    // start.
    EXPECT_NEAR(Manager().GetSoundtrackTime(), 2, 1e-3);
    Manager().PlaySoundtrack(kOtherTune);
    Seconds(0.4f);
    // The change goes one after the other: at 0.4 s the old tune is still the one source playing,
    // and at 1.1 s the new one is at full volume.
    EXPECT_EQ(playing(), engine::NameOf(kTune));
    Seconds(0.7f);
    EXPECT_EQ(playing(), engine::NameOf(kOtherTune));
    EXPECT_EQ(Sound::AllPlaying()[0].volume, 1);

    Manager().PlaySoundSpatial(kHum, engine::NewObject("Fridge"));
    Manager().FadeOutAllAudioSources();
    // Starts after the fade-out was ordered, so that order did not reach it; it too must be gone
    // in the new scene.
    Manager().PlaySound(kHum); // just before the scene goes
    engine::Scenes::Load("Home");
    Seconds(0.6f);
    EXPECT_EQ(playing(), "");
    Manager().PlaySoundtrack(kOtherTune);
    Seconds(0.1f);
    EXPECT_NEAR(Manager().GetSoundtrackTime(), 0.1f, 1e-3); // from the beginning
}
