#pragma once

#include "engine/core/Vec.h"
#include "game/locations/park/skating/SkateRampData.h"

namespace engine {
class SplineContainer;
}

namespace VidorudIvode {

class RideableGearController;
class SavableAvatar;

/// Questions about riders, for the ramp and its actions.
class SkateRampUtility {
public:
    struct SplinePoint {
        engine::Vec2 position;
        float t = 0; // 0 to 1 along the spline
    };

    static SplinePoint GetNearestPointOnSpline(const engine::SplineContainer& spline, engine::Vec2 point);
    /// True if the avatar wears rollerblades; false for null.
    static bool AvatarHasInteractionStylingItem(const SavableAvatar* avatar);
    /// The item's gear, or null.
    static RideableGearController* IsRideableGear(const ItemBase* item);
    /// The first avatar in the item, at any depth. Null if there is none, or if that one is too young.
    static SavableAvatar* HasAvatarOnItemBase(const ItemBase& item, bool includeToddlers);
    /// The gear that the avatar stands on, or null.
    static RideableGearController* GearOf(const SavableAvatar& avatar);
    static SkateRampAnimationType GetAnimationType(const SavableAvatar& avatar);
    /// Plays what a rider shows between tricks.
    static void PlayDefaultRideAnimation(SavableAvatar& avatar, SkateRampAnimationType type, float mixDuration = 0);
};

} // namespace VidorudIvode
