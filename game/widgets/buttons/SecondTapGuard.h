#pragma once

#include "engine/input/Pointer.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Component.h"
#include "engine/time/Time.h"
#include "engine/ui/Control.h"

namespace VidorudIvode {

/// Stands beside the button that closes a panel by a tap on the shade around it, on the large picture in it, or on what
/// has opened it. Ignores touches that begin just after the panel has opened or closed, and quick further ones: the
/// second or third of several quick taps would undo the first.
class SecondTapGuard final : public engine::Component, public engine::PointerTarget {
public:
    void Fields(engine::FieldVisitor& f) override { f.Method("Begin", this, &SecondTapGuard::Begin); }
    void SwitchedOn() override { Begin(); }
    void PointerDown(const engine::PointerEvent&) override
    {
        constexpr double kSeconds = 0.4;
        isIgnored = engine::Time::Now() < begun + kSeconds;
        Get<engine::Button>()->SetInteractable(!isIgnored);
    }
    void PointerUp(const engine::PointerEvent&) override
    {
        if (isIgnored)
            Begin();
    }

    /// For a shade that is always on, and becomes visible with its panel.
    void Begin() { begun = engine::Time::Now(); }

private:
    double begun = 0;
    bool isIgnored = false; // the latest touch
};

} // namespace VidorudIvode
