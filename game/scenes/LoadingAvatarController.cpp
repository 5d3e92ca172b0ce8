/*
 * Dresses the loading screen's avatar for the scene being loaded and animates it. ResetAvatar
 * prepares the scale, then LoadAvatar combines the listed skins into one, scales the avatar in and
 * starts a random looping animation. Scenes without an entry of their own use defaultSkin.
 */
#include "game/scenes/LoadingAvatarController.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/time/Tween.h"
#include "game/core/names/SceneNames.h"

#include <strings.h>

#include <algorithm>

using engine::Tween;

namespace VidorudIvode {

namespace {

/// Case-insensitive lookup.
std::optional<SceneNames> FindScene(const std::string& name)
{
    const auto& entries = NamesOf(SceneNames()).Entries();
    // A name "mainmap" matches an entry "MainMap". No match gives nullopt, and AvatarFor then uses
    // the default.
    const auto found = std::ranges::find_if(
        entries, [&](const auto& entry) { return strcasecmp(entry.name.c_str(), name.c_str()) == 0; });
    return found == entries.end() ? std::nullopt : std::optional(static_cast<SceneNames>(found->value));
}

} // namespace

void LoadingScreenAvatarSO::Fields(engine::FieldVisitor& f)
{
    f("SkinsToShow", SkinsToShow);
    f("AvatarAnimations", AvatarAnimations);
}

void LoadingAvatarController::Fields(engine::FieldVisitor& f)
{
    f("skeleton", skeleton);
    f("defaultSkin", defaultSkin);
    f("sceneSkins", sceneSkins);
}

void LoadingAvatarController::ResetAvatar()
{
    // Cancelled first, since a running tween would overwrite the scale set below.
    Tween::Cancel(scaleInTweenId);
    skeleton->GetTransform().SetLocalScale({});
}

void LoadingAvatarController::LoadAvatar(float scaleInDuration, const std::string& loadScene)
{
    const LoadingScreenAvatarSO* avatar = AvatarFor(loadScene);
    if (!avatar)
        return engine::LogError("LoadingScreenAvatarSO is null for scene {}", loadScene);
    // A new skin is built for each load, so the merge leaves the skeleton's shared skins
    // unchanged. Names that the skeleton data lacks are skipped.
    const auto skin = std::make_shared<engine::Skin>("LoadingScreenAvatarSkin");
    for (const std::string& name : avatar->SkinsToShow)
        if (const auto part = skeleton->Data()->FindSkin(name))
            skin->Merge(*part);
    skeleton->SetSkin(skin);
    scaleInTweenId = Tween::Scale(*skeleton, {1, 1, 1}, scaleInDuration)
                         .Ease(engine::Ease::OutQuad)
                         .OnComplete(this, [this, animations = avatar->AvatarAnimations] { PlayAnyOf(animations); });
}

LoadingScreenAvatarSO* LoadingAvatarController::AvatarFor(const std::string& scene) const
{
    const auto name = FindScene(scene);
    const auto* own = name ? sceneSkins.Find(*name) : nullptr;
    // An entry with an empty reference gives null rather than defaultSkin, and LoadAvatar logs
    // that as an error.
    return own ? own->Get() : defaultSkin.Get();
}

void LoadingAvatarController::PlayAnyOf(const std::vector<std::string>& animations)
{
    // With an empty list the current track is left as it is.
    if (!animations.empty())
        skeleton->GetTracks().Play(0, engine::Random::Pick(animations), true);
}

void LoadingAvatarController::StopAvatarAnimation() { skeleton->GetTracks().FadeOut(0, 0.2f); }

} // namespace VidorudIvode
