#pragma once

#include "engine/core/Delegate.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "game/widgets/SimplePanels.h"

namespace VidorudIvode {

/// Asks whether the player means it.
class ResetDataPopup final : public SimpleScaleIn {
public:
    void ActivatePopup(engine::Delegate<> action);
    void ShowPlace(engine::Sprite* picture);
    void ClosePopup();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void Confirm();

    engine::Ref<engine::Button> btnClose;
    engine::Ref<engine::Button> btnReset;
    engine::Ref<engine::UiImage> place; // that it asks about
    engine::Delegate<> confirmAction;
};

} // namespace VidorudIvode
