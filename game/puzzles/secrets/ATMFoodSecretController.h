#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

class ActionAppear;

/// A hand comes out of the cash machine and takes the food that it is given.
class ATMFoodSecretController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnPlacementStart(ItemBase& food, bool onSceneStart);
    void OnFoodPlaced(ItemBase& food);
    void OnHandHidden();

    engine::Ref<ItemsContainer> container;
    engine::Ref<ActionAppear> actionAppear;
    engine::Ref<engine::Object> handTransform;
};

} // namespace VidorudIvode
