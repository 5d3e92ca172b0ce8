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

/// Lists an item's sprite renderers and its skeleton, if any. Actions that add visuals register them here.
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

    /// Renders the item fully lit into a square of desiredSize pixels; blank if there is no item. Works on templates
    /// too. Each call renders a new sprite, which the caller owns. `itemOverride` is rendered in place of this item.
    std::unique_ptr<engine::Sprite> GetSprite(int desiredSize, ItemDraggable* itemOverride = nullptr);
    /// Creates an object that shows the result of GetSprite.
    engine::SpriteRenderer& GetSpriteRendererCopy(engine::Vec2 position, engine::Object* parent, int desiredSize);
    /// Whether GetSprite renders the skeleton instead of the sprites.
    bool UseSkeletonAsAnimationIcon() const { return useSkeletonAsAnimationIcon; }
    void SetUseSkeletonAsAnimationIcon(bool on) { useSkeletonAsAnimationIcon = on; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    std::unique_ptr<engine::Sprite> Capture(int desiredSize);

    std::vector<engine::Ref<engine::SpriteRenderer>> spriteRenderers;
    engine::Ref<engine::Skeleton> skeletonAnimation;
    bool serializeSpriteRenderers = true; // list all of the item's; otherwise content names them
    bool useSkeletonAsAnimationIcon = false;
};

} // namespace VidorudIvode
