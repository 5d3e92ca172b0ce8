#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"

#include <vector>

namespace VidorudIvode {

class HoldActionBase;

/// Turns the pointer events of some colliders into taps and holds, and runs their actions in order. Any press counts as
/// a tap, whatever its length and wherever it ends, unless it scrolled.
class ClickHandler final : public engine::Component {
public:
    bool IsClicked() const { return isClicked; } // pressed, and may still become a tap
    bool IsHeld = false;                         // the finger is on it
    bool BlockClick = false;                     // suppresses taps
    engine::Event<> OnClick;                     // raised before the click actions

    const std::vector<engine::Ref<ClickActionBase>>& ClickActions() const { return clickActions; }
    ClickPointerEvents* PointerEvents() const { return pointerEvents.Get(); }
    void SetBoundsActive(bool active); // (de)activates the collider objects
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
