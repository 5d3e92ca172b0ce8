#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"
#include "game/people/clothes/FoldableStylingItemData.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationData;

/// What a tool that makes garments collects about one.
struct StylingDraggableConstructorData {
    engine::Vec2 Position;
    engine::Vec2 Size;
    engine::Vec2 Offset;
    std::string AssetName;
    engine::Ref<VidorudIvode::ItemDraggable> ItemDraggable; // its template in rooms
    bool IsStackable = false;
    engine::Vec2 StackablePosition;
    bool IsHangable = false;
    bool OnlyClothingHangers = false;
    engine::Vec2 HangablePosition;
    bool IsFoldable = false;
    FoldableStylingItemData FoldableData;
    engine::Ref<AnimationData> AddItemAnimation;
    std::vector<std::string> IgnoredAttachments;
    bool UseSkeletonForIcon = false;
    engine::Vec2 HandPlacementOffset;
    engine::Vec3 ItemVisualScale{1, 1, 1};
    std::vector<engine::Ref<AnimationData>> AdditionalAnimations;
    bool HasCustomEquipSound = false;
    bool HasCustomUnequipSound = false;
    SoundSystem::AudioClipName CustomEquipSound{};
    SoundSystem::AudioClipName CustomUnequipSound{};
};

/// A garment as a loose object. Once part of the catalogue item, now an asset of its own: StylingDraggableDataSO.
struct StylingDraggableData {
    engine::Vec2 position; // of the skeleton in the object
    engine::Vec2 size;     // of its bounds and overlap boxes
    engine::Vec2 offset;
    engine::Vec2 stackablePosition;
    bool isStackable = false;
    std::string assetName; // its template in the Items bundle; empty: the generic one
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

    StylingDraggableData() = default;
    explicit StylingDraggableData(const StylingDraggableConstructorData& record) { SetFromConstructorData(record); }

    /// Takes everything but the template, and keeps `assetName`.
    void SetFromConstructorData(const StylingDraggableConstructorData& record);
    void SetAnimationData(AnimationData* animation);

    const std::string& ItemPath() const { return assetName; }
    engine::Vec3 ItemVisualScale() const
    {
        return itemVisualScale == engine::Vec3() ? engine::Vec3(1, 1, 1) : itemVisualScale;
    }
    bool IsEmpty() const { return position == engine::Vec2() && size == engine::Vec2() && offset == engine::Vec2(); }

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
