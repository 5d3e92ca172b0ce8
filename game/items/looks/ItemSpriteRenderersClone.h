#pragma once

#include "engine/core/Vec.h"
#include "engine/render/SpriteRenderer.h"
#include "game/items/looks/IVisualHolder.h"

#include <functional>
#include <vector>

namespace VidorudIvode {

/// A likeness of an item, without anything that the item does.
class ItemSpriteRenderersClone final : public engine::Component {
public:
    using Pictures = std::vector<engine::Ref<engine::SpriteRenderer>>;
    using Holders = std::vector<engine::Ref<IVisualHolder>>;

    const Pictures& SpriteRenderers() const { return spriteRenderers; }

    void InitializedDuplicate(const Pictures& sources, const Holders& holders, bool keepOriginalRotation);
    /// Only what is in view, mirrored as that is.
    void InitializeExactDuplicate(const Pictures& sources, const Holders& holders, bool keepOriginalRotation);

    ItemSpriteRenderersClone& SetAlpha(float most);
    ItemSpriteRenderersClone& SetScale(float scale);
    /// So that its longer side is that of the room for it.
    ItemSpriteRenderersClone& FitToSize(engine::Vec2 itemSize, engine::Vec2 maxShowSize);
    /// Counts from then on in place of the size that is told.
    void SetCustomSize(engine::Vec2 size);

    ItemSpriteRenderersClone& SetAutoDestroyTime(float seconds, std::function<void()> onDestroyed = {});
    void DestroyDuplicateVisual();

private:
    engine::SpriteRenderer* Duplicate(const engine::SpriteRenderer* source, bool keepOriginalRotation);
    void DuplicateHolders(const Holders& holders, bool keepOriginalRotation);

    Pictures spriteRenderers;
    bool useCustomItemSize = false;
    engine::Vec2 customItemSize;
};

} // namespace VidorudIvode
