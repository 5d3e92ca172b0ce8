#pragma once

#include "engine/scene/Component.h"
#include "engine/skeleton/Forward.h"
#include "game/core/names/AvatarEnums.h"
#include "game/people/animation/Forward.h"
#include "game/people/poses/Forward.h"

#include <memory>
#include <vector>

namespace InfluencerMode {

/// The picture of the avatar's head on the panel's button.
class InfluencerModeAvatar final : public engine::Component {
public:
    /// Keeps the previous picture when there is no skeleton for the avatar's age.
    void InitAvatar(VidorudIvode::SavableAvatar& avatar);

    void Fields(engine::FieldVisitor& f) override;

private:
    struct AvatarData {
        engine::Ref<engine::Skeleton> SkeletonAnimation; // active only while its picture is taken
        VidorudIvode::AvatarAgeCategory AgeCategory = VidorudIvode::AvatarAgeCategory::Adult;

        void Fields(engine::FieldVisitor& f);
    };

    std::vector<AvatarData> avatarsData;
    engine::Ref<engine::UiImage> icon;
    std::shared_ptr<engine::Sprite> picture;
};

} // namespace InfluencerMode
