/*
 * Keeps a cell's stored entry, its rectangle and its drawing in step, and reports taps on its
 * button. New data passes through SetCellSize, which is where the redraw happens.
 */
#include "game/widgets/grid/InfiniteCell.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiRect.h"

namespace VidorudIvode {

void InfiniteCell::Fields(engine::FieldVisitor& f)
{
    f("button", button);
    f("RectTransform", rectTransform);
    f("OnSelectedAction", OnSelectedAction);
}

void InfiniteCell::Validate()
{
    if (!button)
        button = Get<engine::Button>();
    if (!rectTransform)
        rectTransform = Get<engine::UiRect>();
}

void InfiniteCell::Created()
{
    if (button)
        button->OnClick.Add(this, &InfiniteCell::InvokeSelected);
}

void InfiniteCell::SetCellData(InfiniteCellData data)
{
    cellData = data;
    SetCellSize(data.cellSize);
}

void InfiniteCell::SetCellSize(engine::Vec2 size)
{
    // Also written here for callers that change the size alone, so that OnUpdate sees the new size
    // in CellData().
    cellData.cellSize = size;
    if (rectTransform->Size() != size)
        rectTransform->SetSize(size);
    OnUpdate();
}

void InfiniteCell::InvokeSelected()
{
    OnSelected();
    OnSelectedAction(*this);
}

} // namespace VidorudIvode
