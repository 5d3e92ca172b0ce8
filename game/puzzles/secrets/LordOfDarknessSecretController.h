#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/lights/GlobalLightsData.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// A hiding place whose item can be taken only at night. All that shows of it there are the parts
/// that fade with the day cycle.
class LordOfDarknessSecretController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);
    void OnDayCycleChanged(LightsSystem::DayCycle dayCycle);
    void FollowDayCycle(ItemBase& item, LightsSystem::DayCycle dayCycle);
    static void SetHidden(const ItemBase& item, bool hidden);

    engine::Ref<ItemsContainer> secretPlacement;
};

} // namespace VidorudIvode
