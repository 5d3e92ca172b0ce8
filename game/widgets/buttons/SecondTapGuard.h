#pragma once

#include "engine/input/Pointer.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Component.h"
#include "engine/time/Time.h"
#include "engine/ui/Control.h"

namespace VidorudIvode {

/// Stands beside the button that closes a panel by a tap on the shade around it, on the large picture in it, or on what
/// has opened it. Ignores touches that begin just after the panel has opened or closed: the second of two quick taps
/// would undo the first.
class SecondTapGuard final : public engine::Component, public engine::PointerTarget {
public:
    void Fields(engine::FieldVisitor& f) override { f.Method("Begin", this, &SecondTapGuard::Begin); }
    void SwitchedOn() override { Begin(); }
    void PointerDown(const engine::PointerEvent&) override
    {
        constexpr double kSeconds = 0.4;
        Get<engine::Button>()->SetInteractable(engine::Time::Now() >= begun + kSeconds);
    }

    /// For a shade that is always on, and becomes visible with its panel.
    void Begin() { begun = engine::Time::Now(); }

private:
    double begun = 0;
};

} // namespace VidorudIvode
