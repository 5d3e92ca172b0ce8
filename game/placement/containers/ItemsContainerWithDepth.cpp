/*
 * Gives each item a depth and a sorting order from its height, so that lower items come out in
 * front. The depth runs in small steps away from the container's own z, and items that would share
 * a depth are moved apart.
 */
#include "game/placement/containers/ItemsContainerWithDepth.h"

#include "engine/reflection/Fields.h"
#include "game/items/GlobalParams.h"

#include <cmath>

using engine::Vec3;

namespace VidorudIvode {

void ItemsContainerWithDepth::Fields(engine::FieldVisitor& f)
{
    ItemsContainer::Fields(f);
    f("areaWithDepth", areaWithDepth);
}

// targetPos is local to the container when onSceneStart is true, and a world position otherwise.

int ItemsContainerWithDepth::GetSortingOrder(const ItemBase&, Vec3 targetPos, bool onSceneStart) const
{
    const float localY = onSceneStart ? targetPos.y : GetTransform().ToLocal(targetPos).y;
    // Sorting orders are integers, so heights differ from 0.01 units: local y 0.5 gives -50 and
    // -1.25 gives 125, which is drawn later.
    return -static_cast<int>(std::lrint(localY * 100.0f));
}

float ItemsContainerWithDepth::GetZPos(const ItemBase& item, Vec3 targetPos, bool onSceneStart) const
{
    const float worldY = onSceneStart ? GetTransform().ToWorld(targetPos).y : targetPos.y;
    const float increment = std::abs(GlobalParams::Params().zAxisIncrement) * (StacksInFront() ? -1.0f : 1.0f);
    const float height = std::abs(areaWithDepth->GetTopY() - areaWithDepth->GetBottomY());
    // The extra 1 keeps an item at least one step off the container's own depth. With a height of
    // 2 and halfway down, this is 400 * 2 * 0.5 + 1 = 401 steps.
    const float steps = MAX_ITEMS_AT_SAME_HEIGHT * height * WayFromTopToBottom(worldY) + 1;
    return BesideOthers(item, GetTransform().Position().z + increment * steps, increment);
}

float ItemsContainerWithDepth::WayFromTopToBottom(float worldY) const
{
    const float top = areaWithDepth->GetTopY(), bottom = areaWithDepth->GetBottomY();
    // A flat area would divide by zero below.
    if (top == bottom)
        return 0;
    return engine::Clamp01(StacksInFront() ? (worldY - top) / (bottom - top) : (worldY - bottom) / (top - bottom));
}

float ItemsContainerWithDepth::BesideOthers(const ItemBase& item, float z, float step) const
{
    constexpr float kSameDepth = 0.0001f;
    const float ownZ = GetTransform().Position().z; // depth is never scaled
    for (const engine::Ref<ItemBase>& other : GetItems()) {
        // Only items that arrived earlier count, so recomputing an item's depth does not push it
        // away from itself or from later ones.
        if (other == &item)
            break;
        if (other && std::abs(other->GetTransform().LocalPosition().z - (z - ownZ)) < kSameDepth)
            z += step;
    }
    return z;
}

} // namespace VidorudIvode
