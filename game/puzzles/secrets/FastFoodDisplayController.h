/*
 * Links two levers to a hidden door and the space behind it. Both lever handlers feed ApplyLever,
 * which compares the levers with isDoorOpen and opens or shuts the door through SetDoorOpen and
 * MoveDoor.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

class ClickActionStateChanger;
class PositionRecorder;
class ShakeEffect;

/// A display with a hidden door, which stands open while both levers are up.
class FastFoodDisplayController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Started() override;
    void Update() override;

private:
    // The click state that counts as up; every other state counts as down.
    static constexpr int LEVER_UP = 1;

    // The two handlers differ just in the recorder they pass on, so the door logic stays in one
    // place.
    void OnLeftLever(int state, bool playerClicked) { ApplyLever(state, *leftLeverPosRecorder, playerClicked); }
    void OnRightLever(int state, bool playerClicked) { ApplyLever(state, *rightLeverPosRecorder, playerClicked); }
    void ApplyLever(int state, PositionRecorder& lever, bool byPlayer);
    bool AreBothLeversUp() const;
    void SetSpaceReachable(bool reachable);
    void SetDoorOpen(bool open, bool byPlayer);
    void MoveDoor(bool open, bool slide);
    void SetContentsShown(bool shown);
    void Rattle();

    engine::Ref<PositionRecorder> leftLeverPosRecorder;
    engine::Ref<PositionRecorder> rightLeverPosRecorder;
    engine::Ref<ClickActionStateChanger> leftLeverClickStateChanger;
    engine::Ref<ClickActionStateChanger> rightLeverClickStateChanger;
    engine::Ref<PositionRecorder> secretDoorPosRecorder;
    engine::Ref<OverlapInteraction> secretDoorInteraction;
    engine::Ref<ItemsContainer> secretDoorContainer;
    engine::Ref<ClickHandler> doorClickHandler;
    engine::Ref<ShakeEffect> doorShakeEffect;

    // Changes before the slide begins, so it tells where the door is heading, not where it stands.
    bool isDoorOpen = false;
};

} // namespace VidorudIvode
