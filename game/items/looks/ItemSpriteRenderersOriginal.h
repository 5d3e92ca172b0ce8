#pragma once

#include "engine/core/Event.h"
#include "engine/render/SpriteRenderer.h"
#include "game/items/Forward.h"

#include <memory>
#include <vector>

namespace engine {
class Skeleton;
}

namespace VidorudIvode {

class StylingItemController;

/// All pictures of an item, and its skeleton if it has one. What shows more on it adds that here.
class ItemSpriteRenderersOriginal final : public engine::Component {
public:
    const std::vector<engine::Ref<engine::SpriteRenderer>>& SpriteRenderers() const { return spriteRenderers; }
    engine::Skeleton* SkeletonAnimation() const { return skeletonAnimation.Get(); }
    StylingItemController* GetStylingItemController() const; // null unless the item is a garment
    bool HasVisuals() const { return !spriteRenderers.empty(); }
    bool IsVisible() const; // in the view of a camera

    void TryAddRenderer(engine::SpriteRenderer* renderer);
    void TryRemoveRenderer(engine::SpriteRenderer* renderer);
    void TryRemoveRenderers(const std::vector<engine::Ref<engine::SpriteRenderer>>& renderers);
    engine::Event<engine::SpriteRenderer&> OnNewSpriteRendererAdded;

    /// A square picture of the item in full light, of that many pixels; an empty one where there is no
    /// item. Also for a template. Each call draws another one, and who asks for it keeps it.
    std::unique_ptr<engine::Sprite> GetSprite(int desiredSize);
    /// A new object that shows such a picture.
    engine::SpriteRenderer& GetSpriteRendererCopy(engine::Vec2 position, engine::Object* parent, int desiredSize);
    /// It shows the skeleton in place of the pictures.
    bool UseSkeletonAsAnimationIcon() const { return useSkeletonAsAnimationIcon; }
    void SetUseSkeletonAsAnimationIcon(bool on) { useSkeletonAsAnimationIcon = on; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    std::unique_ptr<engine::Sprite> Capture(int desiredSize);

    std::vector<engine::Ref<engine::SpriteRenderer>> spriteRenderers;
    engine::Ref<engine::Skeleton> skeletonAnimation;
    bool useSkeletonAsAnimationIcon = false;
};

} // namespace VidorudIvode
