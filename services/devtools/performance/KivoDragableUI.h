#pragma once

#include "services/devtools/console/DevOverlay.h"

namespace Kivorra {

/// A small panel over the game that a finger can move. It is as high as its contents, and a button expands it.
class KivoDragableUI : public DevOverlay {
public:
    void ExpandCollapse();
    void Fields(engine::FieldVisitor& f) override;

protected:
    virtual void OnExpand() {}
    virtual void OnCollapse() {}
    virtual void DrawContents() = 0;

private:
    void Draw() final;

    std::string title = "Panel";
    engine::Vec2 position; // where it first appears, in shares of the screen from the top left
    bool expanded = false;
};

} // namespace Kivorra
