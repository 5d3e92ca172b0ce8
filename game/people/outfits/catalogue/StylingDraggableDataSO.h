#pragma once

#include "engine/assets/Asset.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/people/outfits/catalogue/StylingDraggableData.h"

#include <vector>

namespace engine {
class Template;
}

namespace VidorudIvode {

/// How a catalogue item looks and behaves as a loose object in a room.
class StylingDraggableDataSO final : public engine::Asset, public StylingDraggableData {
public:
    std::vector<engine::Ref<engine::Template>> particleSystems; // on the avatar, while it is worn

    /// Takes everything but the particle systems.
    void SetFromOldData(const StylingDraggableData& record);

    void Fields(engine::FieldVisitor& f) override;
};

/// Which animation puts on an item of which category.
class StylingItemCategoriesAnimationDatabase final : public engine::Asset {
public:
    AnimationData* GetAnimationData(Category category) const;
    void Fields(engine::FieldVisitor& f) override;

private:
    struct AnimationCategoryPair {
        engine::Ref<AnimationData> animationData;
        std::vector<Category> categories;
        void Fields(engine::FieldVisitor& f);
    };
    std::vector<AnimationCategoryPair> animationCategories;
};

} // namespace VidorudIvode
