#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Vec.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/names/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

class LinkedItemsDataSO;

/// How an animation's event throws an item, or makes the avatar jump.
class ThrowData final : public engine::Asset {
public:
    engine::Ref<PlacementCurveSO> ThrowCurvature;
    engine::Vec3 MinDistance; // bounds of the random landing offset, for an avatar facing right
    engine::Vec3 MaxDistance;
    float Speed = -1; // above 0 it overrides the item's placement speed
    AnimatedBodyPart ThrowItemFromHand = AnimatedBodyPart::LeftArm;
    SoundSystem::AudioClipName ThrowAudioClip{};

    void Fields(engine::FieldVisitor& f) override;
};

ENGINE_ENUM(SkeletonPartAction, BringToFront, SendToBack, Reset, SetCurrentIndex)

/// One change of draw order that a layer event makes.
struct SkeletonPartData {
    SkeletonPartName PartName = SkeletonPartName::ItemRight;
    SkeletonPartAction Action = SkeletonPartAction::BringToFront;
    bool SortAtRoot = false;

    void Fields(engine::FieldVisitor& f);
};
using SkeletonPartDataList = std::vector<SkeletonPartData>;

/// A picture that an event puts into a hand for a while.
struct LinkedItemsData {
    engine::Ref<LinkedItemsDataSO> ItemsDataSO;
    AnimatedBodyPart AnimateBodyPart = AnimatedBodyPart::LeftArm;
    bool ShouldRestoreOriginalItem = false; // the real item hides meanwhile

    void Fields(engine::FieldVisitor& f);
};

/// Margins of an emote's icon in the pose panel, in pixels.
struct CustomIconBounds {
    float Left = 0;
    float Right = 0;
    float Top = 0;
    float Bottom = 0;

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
