#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Scales whose parts sink and turn by one step for each item on them, at any depth.
class ScalesController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    struct StateChangeObject {
        engine::Ref<engine::Object> Object;
        engine::Vec2 MaxMinValue; // x at state 0, y at the last state
        int tweenId = -1;
        float valueStep = 0;

        float GetValue(int state) const { return MaxMinValue.x - valueStep * static_cast<float>(state); }
        void Fields(engine::FieldVisitor& f);
    };

    void OnItemPlacementCountChange(ItemBase&) { ChangeScaleState(animDuration); }
    void ChangeScaleState(float stepDuration);
    void UpdateScaleState(float duration, int newState);

    engine::Ref<ItemBase> selfItem;
    float animDuration = 0; // seconds for each step
    int statesAmount = 1;
    std::vector<StateChangeObject> changeObjectsPosY;      // local y
    std::vector<StateChangeObject> changeObjectsRotationZ; // world angle
    int currentState = 0;
};

} // namespace VidorudIvode
