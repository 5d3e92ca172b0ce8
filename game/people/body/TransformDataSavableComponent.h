/*
 * Defines the record of a pose and the component that saves and restores it, with Fields naming
 * the two stored values.
 */
#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"

namespace VidorudIvode {

struct TransformData {
    engine::Vec3 localPosition;
    engine::Vec3 rotation;

    void Fields(engine::FieldVisitor& f)
    {
        f("localPosition", localPosition);
        f("rotation", rotation);
    }
};

/// Saves its object's local position and rotation.
class TransformDataSavableComponent final : public engine::Component, public SavableComponent<TransformData> {
public:
    TransformData State() const override;
    void Restore(const TransformData& record) override;
    // Reports a change without comparing poses, so an object that has not moved counts as modified
    // too.
    ComponentState IsModified() const override { return ComponentState::Modified; }
};

} // namespace VidorudIvode
