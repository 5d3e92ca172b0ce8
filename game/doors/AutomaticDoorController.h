#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <optional>
#include <vector>

namespace VidorudIvode {

class ClickActionStateChanger;

/// Panels that jump between a closed and an open position. Only state 1 of the state changer is open.
class AutomaticDoorController : public engine::Component {
public:
    bool IsOpen() const { return isOpen; }
    /// Takes the present positions as the closed ones, for panels that have none yet.
    void UpdateClosedPosition();

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Started() override;

protected:
    virtual void OnClickStateChanged(int state, bool playerClicked);
    void OpenDoors() { MoveDoors(true, false); }
    void CloseDoors() { MoveDoors(false, false); }
    /// Does nothing when the doors are in that state already.
    void MoveDoors(bool open, bool slide);
    void SetCorrectComponentsState();

    engine::Ref<ClickActionStateChanger> stateChanger;

private:
    struct DoorParams {
        engine::Ref<engine::Object> DoorGO;
        engine::Vec3 OpenLocalPos;
        float animationTime = 0;

        std::optional<engine::Vec3> closedLocalPos;
        int doorTweenId = -1;

        void MoveTo(engine::Vec3 position, bool slide);
        void Fields(engine::FieldVisitor& f);
    };

    std::vector<DoorParams> doorsParams;
    std::vector<engine::Ref<ClickPointerEvents>> closedClickBounds;
    std::vector<engine::Ref<ClickPointerEvents>> openClickBounds;
    engine::Ref<OverlapInteraction> overlapInteraction; // of the opening
    bool isOpen = false;
};

/// The doors of an elevator car. After an arrival they stand open while the state changer reads 0.
class LiftAutomaticDoorController final : public AutomaticDoorController {
public:
    void AnimateOpenSequence();
    void AnimateCloseSequence();

    void Fields(engine::FieldVisitor& f) override;

protected:
    void OnClickStateChanged(int state, bool playerClicked) override;

private:
    std::vector<engine::Ref<engine::Object>> deactivatedOnClosed;
    bool shouldOpen = false; // from an arrival until the player's next tap
};

} // namespace VidorudIvode
