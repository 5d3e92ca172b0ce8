#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"
#include "engine/skeleton/Forward.h"
#include "game/people/outfits/Forward.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class Material;
class SkeletonParts;
} // namespace engine

namespace VidorudIvode {

struct FoldableStylingItemData;

/// Shows a catalogue item on the skeleton of a loose garment, in one part or, with a rear layer, in two.
class StylingItemSkeletonManager {
public:
    // Draw orders beside a hanger's picture, which has 0.
    static constexpr int kRearOrder = -2;
    static constexpr int kFrontOrder = 500;

    /// `sourceMaterial` is that of pictures without a palette. The separator may be null.
    StylingItemSkeletonManager(engine::Skeleton& skeleton, engine::Material* sourceMaterial,
                               engine::SkeletonParts* separator)
        : skeletonAnimation(skeleton), sourceMaterial(sourceMaterial), skeletonRenderSeparator(separator)
    {
    }

    /// Sets the skin. False when the item has no data to lay it out with.
    bool RefreshSkeletonAnimation(ItemBaseSO& item);
    /// The names of the item's attachments that have a slot in the skeleton, in the item's order.
    std::vector<std::string> GetSlotsList(const ItemBaseSO& item) const;
    /// The item's own scale, else that of its category.
    static void SetScale(const ItemBaseSO& item, engine::Transform& visual, engine::Vec3 itemVisualScale,
                         const FoldableStylingItemData* foldableData);

private:
    std::shared_ptr<engine::Skin> MakeSkin(ItemBaseSO& item) const;
    std::shared_ptr<engine::Material> MaterialFor(ItemBaseSO& item, const AttachmentData& data) const;
    int FindLastRearSlot(const ItemBaseSO& item) const;
    void SeparateAfter(int lastRearSlot);

    engine::Skeleton& skeletonAnimation;
    engine::Material* sourceMaterial;
    engine::SkeletonParts* skeletonRenderSeparator;
};

} // namespace VidorudIvode
