#pragma once

#include "engine/core/Vec.h"
#include "engine/render/SpriteRenderer.h"
#include "game/items/looks/IVisualHolder.h"

#include <functional>
#include <vector>

namespace VidorudIvode {

/// A visual copy of an item, without its behaviour.
class ItemSpriteRenderersClone final : public engine::Component {
public:
    using Pictures = std::vector<engine::Ref<engine::SpriteRenderer>>;
    using Holders = std::vector<engine::Ref<IVisualHolder>>;

    const Pictures& SpriteRenderers() const { return spriteRenderers; }

    void InitializedDuplicate(const Pictures& sources, const Holders& holders, bool keepOriginalRotation);
    /// Copies only the visible renderers; with keepOriginalRotation, their mirroring too.
    void InitializeExactDuplicate(const Pictures& sources, const Holders& holders, bool keepOriginalRotation);

    ItemSpriteRenderersClone& SetAlpha(float most);
    ItemSpriteRenderersClone& SetScale(float scale);
    /// Scales the copy so that its longer side equals the longer side of maxShowSize.
    ItemSpriteRenderersClone& FitToSize(engine::Vec2 itemSize, engine::Vec2 maxShowSize);
    /// Overrides the itemSize argument of later FitToSize calls.
    void SetCustomSize(engine::Vec2 size);

    ItemSpriteRenderersClone& SetAutoDestroyTime(float seconds, std::function<void()> onDestroyed = {});
    void DestroyDuplicateVisual();

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::SpriteRenderer* Duplicate(const engine::SpriteRenderer* source, bool keepOriginalRotation);
    void DuplicateHolders(const Holders& holders, bool keepOriginalRotation);

    Pictures spriteRenderers;
    bool useCustomItemSize = false;
    engine::Vec2 customItemSize;
};

} // namespace VidorudIvode
