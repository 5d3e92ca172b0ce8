#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "game/core/records/ISavableComponent.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/actions/ItemRotation.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

class ItemVisualController;

/// How a thing looks that lies, or that stands, and how much room it takes.
struct RotationParams {
    engine::Vec2 LocalPos;
    engine::Vec3 LocalRot;
    engine::Vec2 BoundsSize{1, 1};
    engine::Vec2 BoundsOffset;

    void Fields(engine::FieldVisitor& f);
};

/// For things that lie in some places and stand in others. What holds something does not stand up.
class ActionFullyRotate final : public FlagAction, public ISavableComponent {
public:
    ItemRotation ActiveRotation() const { return activeRotation; }
    void SetRotation(ItemRotation rotation, bool animated);
    void ApplyActiveRotation() { SetRotation(activeRotation, true); }
    engine::Vec2 GetBoundsForRotation(ItemRotation rotation) const { return ParamsFor(rotation).BoundsSize; }
    engine::Event<ItemRotation> OnItemRotated;

    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override { return ComponentState::Unknown; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    const RotationParams& ParamsFor(ItemRotation rotation) const;
    void OnDragStarted() { SetRotation(dragRotation, true); }

    ItemRotation activeRotation = ItemRotation::Horizontal;
    ItemRotation dragRotation = ItemRotation::Vertical;
    float rotationDuration = 0.3f;
    engine::Ref<ItemVisualController> visualController;
    RotationParams horizontalRotation;
    RotationParams verticalRotation;
    std::vector<engine::Ref<ItemsContainer>> ignoredContainers; // that it may hold things in and stand
};

} // namespace VidorudIvode
