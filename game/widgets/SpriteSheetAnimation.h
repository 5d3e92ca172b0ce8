#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/ui/UiImage.h"

#include <vector>

namespace VidorudIvode {

/// Shows a row of pictures once, one after the other, on a sprite or an image of the interface.
/// Its object is there only meanwhile.
class SpriteSheetAnimation final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

    void PlayAnimation(); // from the first picture, also while it plays
    void StopAnimation();
    bool IsAnimating() const { return isAnimating; }

private:
    engine::Routine Run();
    void Show(engine::Sprite* picture);

    float framesPerSecond = 30;
    bool fpsDependent = true; // passes pictures over rather than take longer on a slow device
    std::vector<engine::Ref<engine::Sprite>> sprites;
    engine::Ref<engine::SpriteRenderer> spriteRend;
    engine::Ref<engine::UiImage> image;
    bool destroyAfterFinish = false;
    bool isAnimating = false;
};

} // namespace VidorudIvode
