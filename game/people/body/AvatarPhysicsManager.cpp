/*
 * Tells the physics engine which avatar colliders must ignore each other, pair by pair, both
 * between avatars of the same group and within a single avatar.
 */
#include "game/people/body/AvatarPhysicsManager.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/people/SavableAvatar.h"

using engine::Collider;
using engine::Ref;

namespace VidorudIvode {

namespace {

// Visits each unordered pair once and skips empty references: three entries give (0,1), (0,2) and
// (1,2).
template <class T, class Action>
void ForEachPair(const std::vector<Ref<T>>& list, Action act)
{
    for (size_t i = 0; i < list.size(); ++i)
        for (size_t j = i + 1; j < list.size(); ++j)
            if (list[i] && list[j])
                act(*list[i], *list[j]);
}

} // namespace

void AvatarPhysicsManager::DisablePhysicsForAvatars(const std::vector<Ref<SavableAvatar>>& avatars)
{
    ForEachPair(avatars, DisableCollisionsBetweenAvatars);
}

void AvatarPhysicsManager::DisableCollisionsBetweenAvatars(SavableAvatar& a, SavableAvatar& b)
{
    // Toddlers and babies both count as not adult, so they ignore each other too. A mixed pair
    // leaves here with its collisions untouched.
    if (SavableItemExtensions::IsAdult(&a) != SavableItemExtensions::IsAdult(&b))
        return;
    for (const Ref<Collider>& one : a.Colliders())
        for (const Ref<Collider>& other : b.Colliders())
            if (one && other)
                engine::Physics::Ignore(*one, *other);
}

void AvatarPhysicsManager::IgnoreCollisionsWithinAvatar(const SavableAvatar& avatar)
{
    ForEachPair(avatar.Colliders(), [](Collider& a, Collider& b) { engine::Physics::Ignore(a, b); });
}

} // namespace VidorudIvode
