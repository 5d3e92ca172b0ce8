#pragma once

#include "engine/assets/Checked.h"
#include "engine/scene/Component.h"
#include "game/core/names/TrackName.h"
#include "game/people/body/AvatarsHeightData.h"

namespace engine {
class Skeleton;
}

namespace VidorudIvode {

class AttachmentsHandler;

/// Hands out the built-in grown-ups for one visit to the town map.
class MainMapAvatarsDataManager {
public:
    /// With an empty id when none is left. All are available again after a scene change.
    static AvatarsHeightData::AvatarHeightData GetRandomAvatarID(bool removeFromList);
};

/// A bystander on the town map: a random built-in avatar in a random pose. Its skeleton stays off until it is dressed.
class MainMapAvatar final : public engine::Component, public engine::Checked {
public:
    static constexpr float HEIGHT_MULTIPLIER = 1.5f;

    void LoadRandomAvatar();
    /// For developers: shows another avatar.
    void LoadRandomAvatarTest();
    void SetHeight(float storedHeight);
    void PlayRandomAnimation(const std::vector<std::string>& clips, TrackName track, float chance);

    const std::string& AvatarID() const { return avatarID; } // empty while the spot is unoccupied

    void Fields(engine::FieldVisitor& f) override;
    std::vector<std::string> FindFaults() const override;
    void Started() override { StartRoutine(LoadOnceClothesAreThere()); }

private:
    engine::Routine LoadOnceClothesAreThere();

    engine::Ref<AttachmentsHandler> attachmentsHandler;
    engine::Ref<engine::Skeleton> skeAnim;
    std::vector<std::string> poseAnimations;

    std::string avatarID;
};

} // namespace VidorudIvode
