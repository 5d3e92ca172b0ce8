#pragma once

#include "engine/core/Vec.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiRect.h"

#include <vector>

namespace VidorudIvode {

/// Positions a UI rectangle with its top right corner at another element, plus an offset.
class PositionInRelationToUIElement final : public engine::Component {
public:
    void UpdatePosition();

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override { UpdatePosition(); }

private:
    engine::Ref<engine::UiRect> rectTransform;
    engine::Ref<engine::UiRect> targetUI; // must have the same parent
    engine::Vec2 offset;
};

/// A small panel with close buttons. Leave it active in the scene: it hides itself on start.
class SettingsPopUp final : public engine::Component {
public:
    void DisableOnTheEndOfTheFrame() { StartRoutine(HideAfterFrame()); }
    void DisableSelf() { GetObject().SetActive(false); }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override { StartRoutine(UpdatePositionAfterFrame()); }

private:
    engine::Routine HideAfterFrame();
    engine::Routine UpdatePositionAfterFrame();

    engine::Ref<PositionInRelationToUIElement> positionInRelationToUIElement;
    std::vector<engine::Ref<engine::Button>> disablingButtons;
};

} // namespace VidorudIvode
