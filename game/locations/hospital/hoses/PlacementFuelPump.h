#pragma once

#include "game/core/names/Forward.h"
#include "game/placement/placements/PlacementSpecificSpot.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

class ClickActionStateChanger;

/// The tank opening that takes the fuel pump while its flap is open, and charges for as long as it holds it.
class PlacementFuelPump final : public PlacementSpecificSpotWithDirection {
public:
    bool CanInteractWith(ItemBase& item) const override;
    Vec2 GetPlacePos(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void StartCharging(ItemBase& item);
    void StopCharging(ItemBase& item);
    void SetCharging(ItemBase& item, bool on);

    engine::Ref<ClickActionStateChanger> clickActionStateChanger; // the flap; open in state 1
    SoundSystem::AudioClipName chargingStart{};
    SoundSystem::AudioClipName chargingLoop{};
    SoundSystem::AudioClipName chargingEnd{};

    SoundSystem::LoopingSound loop;
    int loopTweenId = -1;
    bool charging = false;
};

} // namespace VidorudIvode
