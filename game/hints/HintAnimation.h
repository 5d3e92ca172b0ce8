#pragma once

#include "engine/core/Vec.h"
#include "engine/ui/UiImage.h"

namespace VidorudIvode {

/// Fades a UI image in and then makes it bounce.
class HintAnimation final : public engine::Component {
public:
    void Show();
    void Hide();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    void Stop();
    void Appear(float way);
    void Bounce();

    engine::Ref<engine::UiImage> image;
    engine::Vec3 originalPosition;
    int appearTweenId = -1;
    int bounceTweenId = -1;
};

} // namespace VidorudIvode
