#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"

#include <vector>

namespace VidorudIvode {

class HoldActionBase;

/// Makes taps and holds of the fingers on some colliders, and runs what belongs to them, in order.
/// However long a press takes and wherever it ends, it is a tap, unless it has scrolled.
class ClickHandler final : public engine::Component {
public:
    bool IsClicked() const { return isClicked; } // pressed, and that may still become a tap
    bool IsHeld = false;                         // the finger is on it
    bool BlockClick = false;                     // no press becomes a tap
    engine::Event<> OnClick;                     // before the click actions

    const std::vector<engine::Ref<ClickActionBase>>& ClickActions() const { return clickActions; }
    ClickPointerEvents* PointerEvents() const { return pointerEvents.Get(); }
    void SetBoundsActive(bool active); // of the colliders
    void CancelClickActions();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    std::vector<engine::Ref<ClickPointerEvents>> Relays() const;
    void Press(const engine::PointerEvent& event);
    void Release(const engine::PointerEvent& event);
    void Leave(const engine::PointerEvent& event);
    void Forget(const engine::PointerEvent& event);
    void SetHeld(bool held);

    engine::Ref<ClickPointerEvents> pointerEvents;
    std::vector<engine::Ref<ClickPointerEvents>> optionalClickPointers;
    std::vector<engine::Ref<ClickActionBase>> clickActions;
    std::vector<engine::Ref<HoldActionBase>> holdActions;
    bool isClicked = false;
};

} // namespace VidorudIvode
