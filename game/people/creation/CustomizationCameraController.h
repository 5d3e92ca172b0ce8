#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/core/names/AvatarEnums.h"
#include "game/people/creation/Forward.h"
#include "game/people/outfits/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Keeps the avatar in the middle of the left half of the dress-up screen, and zooms to suit its age.
class CustomizationCameraController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    struct CameraData {
        float orthographicSize = 0;
        engine::Vec3 position;
        AvatarAgeCategory ageCategory = AvatarAgeCategory::Adult; // a mask

        void Fields(engine::FieldVisitor& f);
    };

    void Zoom(AttachmentsHandler& handler, AvatarAgeCategory age);
    void CenterAvatar();

    std::vector<CameraData> cameraData; // the first that fits is used
    engine::Ref<engine::Camera> cam;
    engine::Ref<engine::ParticleSystem> particle;
    std::vector<engine::Ref<engine::Object>> transformsToAlign;
    std::vector<int> tweenIds;
};

} // namespace VidorudIvode
