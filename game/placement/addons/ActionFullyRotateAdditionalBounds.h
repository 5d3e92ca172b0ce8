/*
 * Declares a component that pairs item rotations with a size and offset for one extra collider. It
 * holds the pairs, the collider to change and the rotation action whose event triggers the change.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/items/actions/ItemRotation.h"

#include <vector>

namespace VidorudIvode {

class ActionFullyRotate;

/// A second bounds box whose size and offset follow the item's rotation.
class ActionFullyRotateAdditionalBounds final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    struct AdditionalBoundsInfo {
        ItemRotation Rotation = ItemRotation::Horizontal;
        engine::Vec2 BoundsSize;
        engine::Vec2 BoundsOffset;

        void Fields(engine::FieldVisitor& f);
    };

    // Leaves the collider as it is and logs an error when no pair fits.
    void OnItemRotated(ItemRotation rotation);

    engine::Ref<BoundsCollider> additionalBounds;
    std::vector<AdditionalBoundsInfo> additionalBoundInfo;
    engine::Ref<ActionFullyRotate> actionFullyRotate;
};

} // namespace VidorudIvode
