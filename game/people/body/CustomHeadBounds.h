#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/core/records/ISavableComponent.h"
#include "game/people/animation/Forward.h"

#include <vector>

namespace engine {
class PolygonCollider;
}

namespace VidorudIvode {

/// Widens the head's touch area while the avatar wears a hat, a head piece or a mask.
class CustomHeadBounds final : public engine::Component, public ISavableComponent {
public:
    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override { return ComponentState::Unknown; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    void OnItemAdded(ItemBaseSO& item, bool);
    void OnItemRemoved(ItemBaseSO& item);
    void SetCustomBounds(bool on);

    engine::Ref<engine::PolygonCollider> polygonCollider;
    std::vector<engine::Vec2> defaultPoints; // left out: the collider's own
    std::vector<engine::Vec2> customPoints;
    engine::Ref<AttachmentsHandler> attachmentsHandler;
    bool isCustomBounds = false;
};

} // namespace VidorudIvode
