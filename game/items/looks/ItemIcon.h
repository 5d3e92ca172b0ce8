#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Object.h"

#include <memory>

namespace VidorudIvode {

/// Owns a rendered sprite and shows it. The sprite is destroyed with the component.
class ItemIcon final : public engine::Component {
public:
    engine::SpriteRenderer& Show(std::unique_ptr<engine::Sprite> newPicture)
    {
        auto& renderer = GetObject().GetOrAdd<engine::SpriteRenderer>();
        renderer.SetSprite(newPicture.get());
        picture = std::move(newPicture);
        return renderer;
    }

private:
    std::unique_ptr<engine::Sprite> picture;
};

} // namespace VidorudIvode
