#pragma once

#include "game/hints/BouncingHint.h"
#include "game/map/IntroManager.h"
#include "game/rotations/trucks/FoodTrucksRotationData.h"

#include <vector>

namespace VidorudIvode {

/// The tag over the park that shows a new food truck. It appears only when the title gives way to the map, so not on
/// the way back from a location.
class HintNewFoodTruck final : public BouncingHint {
public:
    struct TruckIcon {
        std::vector<engine::Ref<engine::Renderer>> parts;

        void Fields(engine::FieldVisitor& f);
    };

    HintNewFoodTruck() : BouncingHint(kMapTagMotion) {}

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void UpdateVisibility() override;
    void SetAlpha(float alpha) override;
    void OnIntroStateChanged(IntroState state);
    void OnServerTimeReady();
    void ShowIcon(int index) const;

    std::vector<TruckIcon> truckIcons; // by truck number

    FoodTrucksRotationData rotationData;
};

} // namespace VidorudIvode
