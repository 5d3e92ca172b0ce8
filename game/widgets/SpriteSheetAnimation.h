#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/ui/UiImage.h"

#include <vector>

namespace VidorudIvode {

/// Plays a sprite sequence once on a SpriteRenderer or UiImage.
/// Its object is active only during playback.
class SpriteSheetAnimation final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

    void PlayAnimation(); // restarts from the first frame
    void StopAnimation();
    bool IsAnimating() const { return isAnimating; }

private:
    engine::Routine Run();
    void Show(engine::Sprite* picture);

    float framesPerSecond = 30;
    bool fpsDependent = true; // skips frames on a slow device to keep the duration
    std::vector<engine::Ref<engine::Sprite>> sprites;
    engine::Ref<engine::SpriteRenderer> spriteRend;
    engine::Ref<engine::UiImage> image;
    bool destroyAfterFinish = false;
    bool isAnimating = false;
};

} // namespace VidorudIvode
