#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Dictionary.h"
#include "engine/skeleton/Skeleton.h"
#include "game/core/names/SceneNames.h"

namespace VidorudIvode {

/// Who keeps the player company on the way: how he is dressed, and what he may do.
class LoadingScreenAvatarSO final : public engine::Asset {
public:
    void Fields(engine::FieldVisitor& f) override;

    std::vector<std::string> SkinsToShow; // one over the other
    std::vector<std::string> AvatarAnimations;
};

class LoadingAvatarController final : public engine::Component {
public:
    void ResetAvatar();
    void LoadAvatar(float scaleInDuration, const std::string& loadScene);
    void StopAvatarAnimation();

    void Fields(engine::FieldVisitor& f) override;

private:
    LoadingScreenAvatarSO* AvatarFor(const std::string& scene) const;
    void PlayAnyOf(const std::vector<std::string>& animations);

    engine::Ref<engine::Skeleton> skeleton;
    engine::Ref<LoadingScreenAvatarSO> defaultSkin;
    engine::Dictionary<SceneNames, engine::Ref<LoadingScreenAvatarSO>> sceneSkins;
    int scaleInTweenId = -1;
};

} // namespace VidorudIvode
