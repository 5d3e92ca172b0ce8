#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace engine {
class Text;
}

namespace VidorudIvode {

class AnimationsController;
class ClickActionSpawn;
class PositionRecorder;

/// The cash machine: pays out notes while its balance lasts, and adds deposited money to it.
class ATMMachineController final : public engine::Component {
public:
    int Balance() const { return currentMoneyAmount; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void OnCashButtonClick();
    void OnMoneyPlaced(ItemBase& item);
    void Swallow();
    void ChangeBalance(int amount);
    void ApplyBalance();
    void ShowBalance();
    void PlayIdleChannel();

    engine::Ref<ClickActionSpawn> cashSpawnAction;
    engine::Ref<ClickHandler> cashSpawnClickHandler;
    engine::Ref<ItemsContainer> destroyCashContainer; // the deposit slot
    engine::Ref<ItemsContainer> creditCardPlacementContainer;
    engine::Ref<AnimationsController> atmScreenAnimController;
    engine::Ref<engine::Text> moneyAmountText;
    engine::Color colorHasBalance;
    engine::Color colorEmptyBalance;
    engine::Ref<PositionRecorder> objectMoveAnim; // draws a deposit in

    int currentMoneyAmount = 0;
    int delayTweenId = -1;
};

} // namespace VidorudIvode
