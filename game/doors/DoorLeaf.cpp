/*
 * Tweens one door part between the open pose read at construction and a closed pose with scale 1.
 */
#include "game/doors/DoorLeaf.h"

#include "engine/time/Tween.h"

using engine::Tween;
using engine::Vec3;

namespace VidorudIvode {

DoorLeaf::DoorLeaf(engine::Object& leaf, Vec3 closedPosition)
    : leaf(leaf),
      openPosition(leaf.GetTransform().LocalPosition()),
      openScale(leaf.GetTransform().LocalScale()),
      closedPosition(closedPosition)
{
    leaf.GetTransform().SetLocalPosition(closedPosition);
    leaf.GetTransform().SetLocalScale({1, 1, 1});
}

void DoorLeaf::MoveTo(Vec3 position, Vec3 scale, float duration)
{
    if (!leaf)
        return;
    // A move may interrupt the last one; left running, the old tweens would pull the leaf towards
    // the other pose.
    Tween::Cancel(moveTweenId);
    Tween::Cancel(scaleTweenId);
    moveTweenId = Tween::MoveLocal(*leaf, position, duration).Ease(engine::Ease::OutQuad);
    scaleTweenId = Tween::Scale(*leaf, scale, duration).Ease(engine::Ease::OutQuad);
}

} // namespace VidorudIvode
