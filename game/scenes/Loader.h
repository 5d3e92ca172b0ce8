#pragma once

#include "engine/scene/Scenes.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/sound/SoundSource.h"
#include "game/scenes/ProgressBar.h"

#include <memory>
#include <string>

namespace VidorudIvode {

/// Loads the first scene during the intro, and activates it once the progress bar is full and the intro has reached its
/// looping clip.
class Loader final : public engine::Component {
public:
    void OnProgressBarChange(float) {}
    void OnProgressBarDone() { isSceneLoaded = true; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;
    void Update() override;

private:
    engine::Routine LoadScene();
    bool IsIntroLooping() const;
    void OnIntroEvent(engine::TrackEntry&, const std::string& event);
    void OnIntroCompleted(engine::TrackEntry&);
    void ShowProgressBar();

    engine::Ref<engine::Object> progressBarHolder;
    engine::Ref<ProgressBar> progressBar;
    std::string sceneToLoad; // empty: kBuildScenes[1]
    engine::Ref<engine::SoundSource> audioPlayer;
    engine::Ref<engine::SoundClip> intro;
    engine::Ref<engine::Skeleton> introAnimation;
    std::string loopAnimation = "introLoop";

    std::shared_ptr<engine::SceneLoad> asyncOperation;
    bool isSceneLoaded = false;
    float progressValue = 0; // the bar's target value
    float timer = 0;         // seconds since the load became ready to activate
};

/// Scales the logo to suit the screen's aspect ratio.
class OrientationFix final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    struct KVP {
        float key = 0;   // aspect ratio
        float value = 0; // the logo's scale
        void Fields(engine::FieldVisitor& f);
    };
    float ScaleFor(float aspectRatio) const;

    engine::Ref<engine::Object> owl;
    std::vector<KVP> aspectRatioValues;
};

class IntroSoundController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    engine::Ref<engine::SoundSource> audioPlayer;
    engine::Ref<engine::SoundClip> intro;
};

} // namespace VidorudIvode
