#pragma once

#include "game/items/clicks/ClickActionBase.h"

namespace VidorudIvode {

/// A sheet to paint on, as far as the easel needs it. A tap takes a painted one off its easel.
// TODO(machines): the texture, the colour-by-numbers pages, painting and saving
class DrawingCanvasController : public ClickActionBase {
public:
    bool IsPainted() const { return isDirty; }
    void MarkDirty() { isDirty = true; }

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    bool isDirty = false;
};

} // namespace VidorudIvode
