#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace VidorudIvode {

class AnimationsController;
class TrashBinController;

/// A plant that acts out what its trash bin swallows and throws back.
class VenusTrashtrap final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void PlayThenIdle(const std::string& clip);

    engine::Ref<TrashBinController> trashBinController;
    engine::Ref<AnimationsController> animationsController;
    std::string idleAnimation;
    std::string eatingAnimation;
    std::string spitOutAnimation;
};

} // namespace VidorudIvode
