#pragma once

#include "engine/scene/Component.h"
#include "game/locations/glam/GlamRobotTypes.h"

#include <string>
#include <vector>

namespace engine {
class SkeletonData;
class SpriteRenderer;
} // namespace engine

namespace VidorudIvode {

/// One style on a robot's screen. It draws the pictures of its catalogue items round a head that has order 0.
class GlamRobotHairstyleEntry final : public engine::Component {
public:
    const std::string& HairstyleName() const { return hairstyleName; }
    const std::vector<engine::Ref<ItemBaseSO>>& GetItems() const { return associatedItems; }
    /// In the colours last drawn.
    const Hairstyle& GetItemsWithPalettes() const { return currentPaletteData; }
    /// What counts as found once the style is learned.
    std::vector<engine::Ref<ItemBaseSO>> GetItemUnlockList() const;

    void SetColors(const HairColors& colors);

    void Fields(engine::FieldVisitor& f) override;

private:
    struct HairstyleRenderer {
        engine::Ref<engine::SpriteRenderer> renderer;
        size_t colorIndex;
        bool isHighlight;
    };

    void AddRenderers(const ItemBaseSO& item);

    std::string hairstyleName; // cards and records name it
    std::vector<engine::Ref<ItemBaseSO>> associatedItems;
    engine::Ref<ItemBaseSO> additionalItemUnlock;
    engine::Ref<engine::SkeletonData> figure; // tells where the pictures sit on a head, and their order
    engine::Ref<engine::Object> head;

    engine::Dictionary<Category, std::vector<HairstyleRenderer>> hairRenderers; // made when first coloured
    Hairstyle currentPaletteData;
};

} // namespace VidorudIvode
