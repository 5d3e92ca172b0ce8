/*
 * Declares the avatar data asset and the component that shows it. The component picks an asset by
 * scene name, falling back to a default, and applies its skins and animations to one skeleton.
 */
#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Dictionary.h"
#include "engine/skeleton/Skeleton.h"
#include "game/core/names/Forward.h"

namespace VidorudIvode {

/// The loading screen's avatar: its skins and its possible animations.
class LoadingScreenAvatarSO final : public engine::Asset {
public:
    void Fields(engine::FieldVisitor& f) override;

    std::vector<std::string> SkinsToShow; // merged in order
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
    // Kept so that ResetAvatar can cancel the latest scale-in; it stays -1 until LoadAvatar first
    // starts one.
    int scaleInTweenId = -1;
};

} // namespace VidorudIvode
