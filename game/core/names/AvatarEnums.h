#pragma once

#include "engine/reflection/Enum.h"

namespace VidorudIvode {

/// Flags; combine them for things that suit several ages.
ENGINE_ENUM(AvatarAgeCategory, None = 0, Adult = 1, Toddler = 2, Baby = 4)

constexpr bool Share(AvatarAgeCategory a, AvatarAgeCategory b)
{
    return (static_cast<int>(a) & static_cast<int>(b)) != 0;
}

constexpr AvatarAgeCategory operator|(AvatarAgeCategory a, AvatarAgeCategory b)
{
    return static_cast<AvatarAgeCategory>(static_cast<int>(a) | static_cast<int>(b));
}

/// How an avatar stands, sits or is held.
ENGINE_ENUM(AvatarState, Idle, Drag, Sit, AvatarSelection, CheckoutConveyer, CustomAvatarOffset, CustomSit, FoodTruck)

class AvatarStateExtensions {
public:
    static constexpr bool IsSitState(AvatarState state)
    {
        return state == AvatarState::Sit || state == AvatarState::CustomSit;
    }
};

/// The part of the body that an animation drives. The last three also name the hands.
ENGINE_ENUM(AnimatedBodyPart, NotSet = -1, Upper = 0, Lower = 1, Full = 2, LeftArm = 3, RightArm = 4, BothArms = 5)

/// Parts of the figure, and held items, whose draw order an animation can change.
ENGINE_ENUM(SkeletonPartName, ItemHeadPlacement = -3, ItemRight = -2, ItemLeft = -1, HairBack = 3, LegRight = 4,
            LegLeft = 5, HandUpperLeft = 6, HandLowerLeft = 7, PalmLeft = 8, ItemBoth = 9, Custom1 = 100, Custom2 = 101,
            Custom3 = 102)

class SkeletonPartNameExtensions {
public:
    /// Index among the figure's twelve part renderers; -1 for held items.
    static int GetLayerIndex(SkeletonPartName part);
};

} // namespace VidorudIvode
