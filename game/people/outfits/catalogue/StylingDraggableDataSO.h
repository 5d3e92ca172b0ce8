#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Vec.h"
#include "game/core/names/Forward.h"
#include "game/people/clothes/FoldableStylingItemData.h"
#include "game/people/outfits/catalogue/Category.h"

#include <string>
#include <vector>

namespace engine {
class Template;
}

namespace VidorudIvode {

class AnimationData;

/// How a catalogue item looks and behaves as a loose object in a room.
class StylingDraggableDataSO final : public engine::Asset {
public:
    engine::Vec2 position; // of the skeleton in the object
    engine::Vec2 size;     // of its bounds and overlap boxes
    engine::Vec2 offset;
    engine::Vec2 stackablePosition;
    bool isStackable = false;
    std::vector<std::string> ignoredAttachments;
    bool isHangable = false;
    engine::Vec3 hangablePosition;
    bool onlyClothingHangers = false;
    bool isFoldable = false;
    FoldableStylingItemData foldableData;
    engine::Ref<AnimationData> addItemAnimation;
    bool useSkeletonForIcon = true;
    engine::Vec2 handPlacementOffset;
    engine::Vec3 itemVisualScale;
    std::vector<engine::Ref<AnimationData>> additionalAnimations;
    bool hasCustomEquipSound = false;
    bool hasCustomUnequipSound = false;
    SoundSystem::AudioClipName customEquipSound{};
    SoundSystem::AudioClipName customUnequipSound{};
    std::vector<engine::Ref<engine::Template>> particleSystems; // on the avatar, while it is worn
    std::string assetName; // its template in the Items bundle; empty: the generic one

    engine::Vec3 ItemVisualScale() const
    {
        return itemVisualScale == engine::Vec3() ? engine::Vec3(1, 1, 1) : itemVisualScale;
    }
    bool IsEmpty() const { return position == engine::Vec2() && size == engine::Vec2() && offset == engine::Vec2(); }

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
