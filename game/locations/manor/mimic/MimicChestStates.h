/*
 * Declares the chest's states up to the reward. Each one finds its successor through the
 * controller's references, so none of them knows another state's class.
 */
#pragma once

#include "engine/time/Ease.h"
#include "game/items/Forward.h"
#include "game/locations/manor/mimic/MimicChestController.h"

#include <string>

namespace VidorudIvode {
class ActionSeekFood;
}

namespace MimicChest {

/// Dozes, giggles when tapped, and wakes when food is carried over it.
class MimicChestStateIdle final : public MimicChestState {
public:
    void Enter() override;
    void Tick() override;
    void Exit() override;
    void Fields(engine::FieldVisitor& f) override;

private:
    void PlayIdle();
    void OnClick();

    engine::Ref<VidorudIvode::ClickHandler> clickHandler;
    engine::Ref<VidorudIvode::ActionSeekFood> actionSeekFood;
    // While its CurrentStateController is set, food does not wake the chest.
    engine::Ref<VidorudIvode::ItemBase> selfItem;
    std::string idleAnim;
    std::string clickAnim;
    // This and openMouthAnim have to match the clips OpenMouth plays, as PlayIdle compares them
    // with track 0 to tell whether the mouth is open.
    std::string openMouthStartAnim;
    std::string openMouthAnim;
    // Has to differ from both open-mouth clips, or PlayIdle would repeat it without end.
    std::string closeMouthAnim;
};

/// Waits for the food to be dropped in, or taken away.
class MimicChestStateOpenMouth final : public MimicChestState {
public:
    void Enter() override;
    void Tick() override;
    void Exit() override;
    void Fields(engine::FieldVisitor& f) override;

private:
    // Changes the flag and the mouth's block together, so that they agree while the state is
    // active.
    void SetFoodBeingPlaced(bool flying);
    void Swallow(VidorudIvode::ItemBase& food);

    engine::Ref<VidorudIvode::ActionSeekFood> actionSeekFood;
    engine::Ref<VidorudIvode::PlacementBase> placement;
    std::string startAnim;
    std::string stateAnim;
    float scaleOutDuration = 0.5f;
    engine::Ease scaleOutCurve = engine::Ease::InQuad;

    // True from the start of a placement until the food is removed or the state is left.
    bool foodBeingPlaced = false;
};

/// Snaps shut, and chews.
class MimicChestStateEating final : public MimicChestState {
public:
    void Enter() override;
    void Fields(engine::FieldVisitor& f) override;

private:
    std::string startAnim;
    std::string stateAnim;
};

} // namespace MimicChest
