#pragma once

#include "engine/core/Ref.h"

#include <vector>

namespace VidorudIvode {

class SavableAvatar;

/// Collision filtering for avatars. Only an adult and a toddler or baby collide, so that one can carry the other.
class AvatarPhysicsManager {
public:
    static void DisablePhysicsForAvatars(const std::vector<engine::Ref<SavableAvatar>>& avatars);
    static void DisableCollisionsBetweenAvatars(SavableAvatar& a, SavableAvatar& b);
    /// Needed beside the avatar's Body, since its walk probe has a Body of its own.
    static void IgnoreCollisionsWithinAvatar(const SavableAvatar& avatar);
};

} // namespace VidorudIvode
