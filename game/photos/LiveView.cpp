/*
 * Renders a camera into two lazily created sprites in turn.
 */
#include "game/photos/LiveView.h"

#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "game/photos/CapturePhotoSettingsSO.h"

namespace VidorudIvode {

engine::Sprite& LiveView::Capture(const engine::Camera& camera, const CapturePhotoSettingsSO& settings)
{
    // Afterwards slot 0 holds the older view, which is overwritten; it is empty only in the first
    // two calls.
    std::swap(views[0], views[1]);
    if (!views[0])
        views[0] = std::make_unique<engine::Sprite>(std::make_shared<engine::Texture>(settings.Width, settings.Height));
    camera.RenderInto(views[0]->GetTexture());
    return *views[0];
}

} // namespace VidorudIvode
