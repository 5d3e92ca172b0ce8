#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

class AnimationsController;
class ClickActionSpawn;
class ClickActionStateChanger;
class ItemIngredientSO;
class PendulumEffect;

/// Swings and rings on a tap.
class KitchenHangingBellController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void Ring();

    std::vector<engine::Ref<PendulumEffect>> pendulumEffects;
    engine::Ref<ClickHandler> clickHandler;
    SoundSystem::AudioClipName audioClipName = SoundSystem::AudioClipName::SFX_HandBell;
};

/// The tank bubbles while any of its taps runs.
class WaterDispenserController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnTapStateChanged(int state, bool playerClicked);

    engine::Ref<AnimationsController> animControl;
    std::vector<engine::Ref<ClickActionStateChanger>> clickStates;
};

/// Fills every cup that a dispenser makes. One that already stands there is filled instead of a new one.
class LiquidFillOnSpawnAction final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void Fill(ItemDraggable& item);
    void FillWaitingCup();

    engine::Ref<ClickActionSpawn> clickActionSpawn;
    engine::Ref<ItemIngredientSO> ingredientSO;
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ItemsContainer> waitingCups; // may be null, like the click handler
};

} // namespace VidorudIvode
