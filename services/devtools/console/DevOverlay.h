#pragma once

#include "engine/devgui/DevGui.h"
#include "engine/scene/Component.h"

namespace Kivorra {

/// A component that draws over the game with Dear ImGui while it is switched on.
class DevOverlay : public engine::Component {
public:
    void SwitchedOn() override { engine::DevGui::OnDraw().Add(this, &DevOverlay::DrawOverlay); }
    void SwitchedOff() override { engine::DevGui::OnDraw().RemoveAll(this); }

protected:
    virtual void Draw() = 0;

private:
    void DrawOverlay()
    {
        if (IsOn()) // an earlier subscriber may have switched it off in this frame
            Draw();
    }
};

} // namespace Kivorra
