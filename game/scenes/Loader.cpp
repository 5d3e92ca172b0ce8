/*
 * Loads the next scene behind the intro and holds its activation until both are ready. Created
 * starts LoadScene, which sets the target value, and Update moves the bar towards it. The intro's
 * own events play the sound and reveal the bar. The bar's completion sets isSceneLoaded, and
 * Update then releases the scene once the looping clip is playing.
 */
#include "game/scenes/Loader.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Time.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/scenes/AssetsBundleWrapper.h"
#include "game/scenes/BuildScenes.h"

#include <algorithm>
#include <cmath>

using engine::Clamp01;

namespace VidorudIvode {

using AssetBundles::AssetsBundleWrapper;

namespace {

constexpr float kHeldProgress = 0.9f; // progress of a load whose activation is held

void PlaySound(engine::SoundSource* player, engine::SoundClip* clip)
{
    if (!player)
        return;
    player->SetClip(clip);
    player->Play();
}

} // namespace

void Loader::Fields(engine::FieldVisitor& f)
{
    f("progressBarHolder", progressBarHolder);
    f("progressBar", progressBar);
    f("sceneToLoad", sceneToLoad);
    f("audioPlayer", audioPlayer);
    f("intro", intro);
    f("introAnimation", introAnimation);
    f("loop_animation", loopAnimation);
    f.Shown("scene_loaded", isSceneLoaded);
    f.Shown("progressValue", progressValue);
    f.Shown("timer", timer);
}

void Loader::Created()
{
    progressBar->Refresh();
    progressBar->SetValue(progressValue);
    progressBarHolder->SetActive(false);
    StartRoutine(LoadScene());
}

engine::Routine Loader::LoadScene()
{
    progressValue = 0.1f;
    co_await engine::Until([] {
        // The controller is null until AssetsBundleWrapper::Init has run, so the wait covers that
        // time too.
        const AssetBundleController* clothes = AssetsBundleWrapper::Controller(AssetBundleNames::Clothes);
        return clothes && clothes->IsLoaded();
    });
    AvatarStylingDataManager::Init();
    asyncOperation = engine::Scenes::Load(sceneToLoad.empty() ? std::string(kBuildScenes[1]) : sceneToLoad);
    // Held right after the load starts, so that the scene cannot take over before the intro has
    // finished.
    asyncOperation->HoldActivation(true);
    while (!asyncOperation->IsDone()) {
        // Rescales the held range to the whole bar: a progress of 0.45 gives 0.5, and 0.9 gives 1.
        progressValue = Clamp01(asyncOperation->Progress() / kHeldProgress);
        // While the scene is still loading, the timer never grows beyond about one frame, so the
        // bar only creeps. Afterwards it runs on and the bar arrives within a second.
        if (asyncOperation->Progress() < kHeldProgress)
            timer = 0;
        co_await engine::NextFrame();
    }
}

void Loader::Started()
{
    if (!introAnimation)
        return;
    engine::Tracks& tracks = introAnimation->GetTracks();
    tracks.OnEvent.Add(this, &Loader::OnIntroEvent);
    if (const auto first = tracks.Current(0))
        first->OnCompleted.Add(this, &Loader::OnIntroCompleted);
}

void Loader::Update()
{
    if (!asyncOperation)
        return;
    if (isSceneLoaded && IsIntroLooping())
        asyncOperation->HoldActivation(false);
    timer += engine::Time::Delta();
    // With a timer of 0.02, a bar at 0.1 and a target of 0.5, the bar moves by 0.008. At a timer
    // of 1 or more it lands exactly on the target.
    progressBar->SetValue(engine::Lerp(progressBar->Value(), progressValue, Clamp01(timer)));
}

bool Loader::IsIntroLooping() const
{
    const auto playing = introAnimation ? introAnimation->GetTracks().Current(0) : nullptr;
    return playing && playing->ClipName() == loopAnimation;
}

void Loader::OnIntroEvent(engine::TrackEntry&, const std::string& event)
{
    if (event == "sound")
        PlaySound(audioPlayer.Get(), intro.Get());
    else if (event == "loader")
        ShowProgressBar();
}

void Loader::OnIntroCompleted(engine::TrackEntry& entry)
{
    // Only the first clip's completion matters, so the handler removes itself before it starts the
    // loop.
    entry.OnCompleted.Remove(this, &Loader::OnIntroCompleted);
    introAnimation->GetTracks().Play(0, loopAnimation, true);
}

void Loader::ShowProgressBar()
{
    progressBarHolder->SetActive(true);
    progressBar->SetValue(progressValue);
    // Subscribed only here, so the intro must send its "loader" event for isSceneLoaded to be set.
    progressBar->OnChange.Add(this, &Loader::OnProgressBarChange);
    progressBar->OnDone.Add(this, &Loader::OnProgressBarDone);
}

void OrientationFix::KVP::Fields(engine::FieldVisitor& f)
{
    f("key", key);
    f("value", value);
}

void OrientationFix::Fields(engine::FieldVisitor& f)
{
    f("owl", owl);
    f("aspectRatioValues", aspectRatioValues);
}

void OrientationFix::Started()
{
    if (!owl)
        return;
    const float scale = ScaleFor(engine::Screen::Aspect());
    owl->GetTransform().SetLocalScale({scale, scale, owl->GetTransform().LocalScale().z});
}

float OrientationFix::ScaleFor(float aspectRatio) const
{
    // Picks the entry with the closest key, without interpolating. With keys 1.33 and 1.78, a
    // ratio of 1.6 is 0.27 and 0.18 away, so the second wins. On a tie the earlier entry is used,
    // and an empty list gives 0.
    const auto nearest = std::ranges::min_element(
        aspectRatioValues, {}, [aspectRatio](const KVP& entry) { return std::abs(entry.key - aspectRatio); });
    return nearest == aspectRatioValues.end() ? 0 : nearest->value;
}

void IntroSoundController::Fields(engine::FieldVisitor& f)
{
    f("audioPlayer", audioPlayer);
    f("intro", intro);
}

void IntroSoundController::Started() { PlaySound(audioPlayer.Get(), intro.Get()); }

} // namespace VidorudIvode
