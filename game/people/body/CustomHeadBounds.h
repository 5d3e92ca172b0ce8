#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/people/animation/Forward.h"

#include <vector>

namespace engine {
class PolygonCollider;
}

namespace VidorudIvode {

struct CustomBoundsData {
    bool isCustomBounds = false;
    void Fields(engine::FieldVisitor& f) { f("isCustomBounds", isCustomBounds); }
};

/// Widens the head's touch area while the avatar wears a hat, a head piece or a mask.
class CustomHeadBounds final : public engine::Component, public SavableComponent<CustomBoundsData> {
public:
    CustomBoundsData State() const override;
    void Restore(const CustomBoundsData& record) override;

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
