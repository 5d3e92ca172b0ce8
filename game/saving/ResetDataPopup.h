/*
 * Declares a popup that receives the action to confirm as an argument, so one class can serve
 * different resets.
 */
#pragma once

#include "engine/core/Delegate.h"
#include "engine/ui/Control.h"
#include "game/widgets/SimplePanels.h"

namespace VidorudIvode {

/// Asks whether the player means it.
class ResetDataPopup final : public SimpleScaleIn {
public:
    void ActivatePopup(engine::Delegate<> action);
    void ClosePopup();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void Confirm();

    engine::Ref<engine::Button> btnClose;
    engine::Ref<engine::Button> btnReset;
    // A single slot: the popup holds one pending action at a time.
    engine::Delegate<> confirmAction;
};

} // namespace VidorudIvode
