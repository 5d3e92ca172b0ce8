#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

class AnimationsController;

/// A robot that carries a tray: it has a clip for each load of one to five items, and its top sinks a little with each.
class RobotScalesController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnItemPlacementChange(ItemBase&) { UpdatePlacedItemAmount(false); }
    void UpdatePlacedItemAmount(bool onStartScene);
    void SetScalesAnimation(int itemsAmount);
    void AdjustScaleTopPos(int itemsAmount, bool onStartScene);

    engine::Ref<ItemsContainer> itemsContainer;
    engine::Ref<AnimationsController> scalesAnimController;
    engine::Ref<engine::Object> scalesTop;
    engine::Ref<engine::Object> placementComponent;
    float scalesTopOriginalYPos = 0;
    float scalesPlacementOriginalYPos = 0;
};

} // namespace VidorudIvode
