/*
 * Declares a click action that holds a robot and a side flag, both bound through Fields, and hands
 * taps on to that robot.
 */
#pragma once

#include "game/items/clicks/ClickActionBase.h"

namespace VidorudIvode {

class DiziVediruRobotController;

/// An arrow beside a robot's screen.
class GlamRobotDisplayButton final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override;
    void ExecuteClickAction() override;

private:
    engine::Ref<DiziVediruRobotController> diziVediruRobotController;
    bool isLeftButton = false;
};

} // namespace VidorudIvode
