#pragma once

#include "game/core/names/Forward.h"
#include "game/core/records/SavableComponent.h"
#include "game/locations/hospital/hoses/Tether.h"

#include <array>
#include <string>

namespace VidorudIvode {

struct ShockPadData {
    int shockPadIndex = 0;            // 0: left, 1: right
    std::string controllerInstanceID; // empty while no machine owns the pad

    void Fields(engine::FieldVisitor& f);
};

/// Marks a defibrillator pad, and remembers its machine.
class ShockPadController final : public HoseEnd, public SavableComponent<ShockPadData> {
public:
    int ShockPadIndex() const { return shockPadData.shockPadIndex; }
    const std::string& ControllerInstanceID() const { return shockPadData.controllerInstanceID; }
    void SetControllerInstanceID(std::string id) { shockPadData.controllerInstanceID = std::move(id); }

    ShockPadData State() const override;
    void Restore(const ShockPadData& record) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    ShockPadData shockPadData;
};

/// The defibrillator. It owns the pads that it first finds in its holders, and keeps them on their cables.
class ElectricShockController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void LateUpdate() override;

private:
    static constexpr float MAX_DISTANCE = 10;

    struct Side {
        engine::Ref<FuelPumpVisualTransformFollower> cableEnd;
        engine::Ref<PlacementBase> holder;
        Tether pad{MAX_DISTANCE};
    };

    std::string ControllerInstanceID() const;
    void OnSceneChange(SceneNames previous, SceneNames next);

    engine::Ref<ItemBase> selfItem;
    engine::Ref<engine::Object> distanceOrigin;
    std::array<Side, 2> sides; // by pad index
};

} // namespace VidorudIvode
