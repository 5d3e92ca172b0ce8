#include "game/scenes/ScenesManagement.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/GlimmosAreas.h"
#include "game/sound/SoundManager.h"

using engine::NameOf;

namespace VidorudIvode {

namespace {

bool IsAreaScene(SceneNames scene)
{
    switch (scene) {
        using enum SceneNames;
    case AvatarSelection:
    case AvatarCustomization:
    case MainMap:
    case _Start:
    case VideoRecordingSettings:
        return false;
    default:
        return true;
    }
}

} // namespace

void ScenesManagement::Fields(engine::FieldVisitor& f)
{
    f.Shown("previousScene", previousScene);
    f.Shown("previousAreaScene", previousAreaScene);
}

void ScenesManagement::Created()
{
    MonoSingleton::Created();
    if (Instance() == this)
        engine::Scenes::Keep(GetObject());
}

void ScenesManagement::LoadScene(std::string name)
{
    if (auto* sounds = SoundSystem::SoundManager::Instance())
        sounds->FadeOutAllAudioSources();
    engine::Tween::Cancel(loadTweenId);
    loadTweenId =
        engine::Tween::Call(*this, SoundSystem::SoundManager::DEFAULT_FADE_DURATION, [this, name = std::move(name)] {
            LoadSceneInternal(name);
        }).Unscaled();
}

void ScenesManagement::LoadSceneInternal(const std::string& name)
{
    previousScene = GetActiveSceneNameEnumStatic();
    if (IsAreaScene(previousScene))
        previousAreaScene = previousScene;
    engine::Scenes::Load(name);
}

void ScenesManagement::LoadLastScene() { LoadScene(std::string(NameOf(previousScene))); }
void ScenesManagement::LoadLastAreaScene() { LoadScene(std::string(NameOf(previousAreaScene))); }

const std::string& ScenesManagement::GetActiveSceneName() { return engine::Scenes::Active().Name(); }

SceneNames ScenesManagement::GetActiveSceneNameEnumStatic()
{
    return engine::FromName<SceneNames>(GetActiveSceneName()).value_or(SceneNames::_Start);
}

std::string ScenesManagement::GetActiveAreaName() { return GlimmosAreas::GetAreaName(GetActiveSceneNameEnumStatic()); }

} // namespace VidorudIvode
