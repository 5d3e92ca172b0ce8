/*
 * Resizes an extra bounds collider when the item's rotation action reports a rotation. Created
 * subscribes to that event, and the handler looks the rotation up in a configured list and passes
 * the matching size and offset to the collider.
 */
#include "game/placement/addons/ActionFullyRotateAdditionalBounds.h"

#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/items/actions/ActionFullyRotate.h"
#include "game/items/colliders/BoundsCollider.h"

#include <algorithm>

namespace VidorudIvode {

void ActionFullyRotateAdditionalBounds::AdditionalBoundsInfo::Fields(engine::FieldVisitor& f)
{
    f("ItemRotation", Rotation);
    f("BoundsSize", BoundsSize);
    f("BoundsOffset", BoundsOffset);
}

void ActionFullyRotateAdditionalBounds::Fields(engine::FieldVisitor& f)
{
    f("additionalBounds", additionalBounds);
    f("additionalBoundInfo", additionalBoundInfo);
    f("actionFullyRotate", actionFullyRotate);
}

void ActionFullyRotateAdditionalBounds::Created()
{
    // This only subscribes; no box is set until the first rotation event.
    actionFullyRotate->OnItemRotated.Add(this, &ActionFullyRotateAdditionalBounds::OnItemRotated);
}

void ActionFullyRotateAdditionalBounds::OnItemRotated(ItemRotation rotation)
{
    if (additionalBoundInfo.empty())
        return engine::LogError("No additional bounds");
    // The first match wins, so a second entry for the same rotation has no effect. Without a match
    // the box keeps its previous size and offset.
    const auto info = std::ranges::find(additionalBoundInfo, rotation, &AdditionalBoundsInfo::Rotation);
    if (info == additionalBoundInfo.end())
        return engine::LogError("Could not find additional bounds with rotation {}", engine::NameOf(rotation));
    additionalBounds->SetBox(info->BoundsSize, info->BoundsOffset);
}

} // namespace VidorudIvode
