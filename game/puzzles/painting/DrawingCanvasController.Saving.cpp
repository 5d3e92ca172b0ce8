/*
 * Turns a sheet into its record and back. The record holds the mode and the colours of the active
 * page's parts, while a free drawing is kept in a file named after the item. Restore sets the mode
 * first, because showing a drawing and choosing a page both depend on it.
 */
#include "game/puzzles/painting/DrawingCanvasController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/puzzles/painting/Drawing.h"
#include "game/puzzles/painting/DrawingFiles.h"
#include "game/saving/SavableItem.h"

namespace VidorudIvode {

std::string DrawingCanvasController::FileName() const
{
    SavableItem* savable = itemDraggable->GetSavableItem();
    return savable ? savable->InstanceID() : Drawing::FileNameOfKind(*itemDraggable);
}

ComponentState DrawingCanvasController::IsModified() const
{
    return isDirty ? ComponentState::Modified : ComponentState::Unmodified;
}

CanvasSaveData DrawingCanvasController::State() const
{
    CanvasSaveData record{static_cast<int>(paintingType), {}};
    // Unpainted parts are listed too, with the clear colour; without a page the list stays empty.
    if (activeColorByNumbersPage)
        for (int index = 0; const auto& part : activeColorByNumbersPage->GetParts())
            record.ColorByNumbersParts.push_back({index++, part->GetSpriteRenderer().GetColor()});
    return record;
}

void DrawingCanvasController::Restore(const CanvasSaveData& record)
{
    paintingType = static_cast<PaintingType>(record.Mode);
    // A number that names no mode ends as a blank free sheet.
    if (engine::NameOf(paintingType).empty()) {
        paintingType = PaintingType::Free;
        return ShowBlankDrawing();
    }

    if (paintingType == PaintingType::Free) {
        auto picture = DrawingFiles::Read(FileName());
        if (!picture)
            return ShowBlankDrawing();
        ShowDrawing(std::move(*picture));
        // IsPainted reads the dirty mark for a free sheet, so a picture that was found must set
        // it.
        return MarkDirty();
    }

    CreatePage();
    if (!activeColorByNumbersPage)
        return;
    const auto& parts = activeColorByNumbersPage->GetParts();
    // Indexes outside the page are skipped: with 5 parts, 4 is the last one used and 7 is ignored.
    for (const PartSaveData& saved : record.ColorByNumbersParts)
        if (saved.PartIndex >= 0 && saved.PartIndex < std::ssize(parts))
            parts[static_cast<size_t>(saved.PartIndex)]->GetSpriteRenderer().SetColor(saved.Color);
}

void DrawingCanvasController::OnClonedFrom(SavableItem& original)
{
    const auto* source = original.GetInChildren<DrawingCanvasController>(true);
    if (!source || paintingType != PaintingType::Free || !source->IsPainted())
        return;
    // Taken from the original's memory, which may be newer than its file, and written under this
    // item's own name. ShowDrawing alone would leave it marked as saved.
    ShowDrawing(source->drawing->Picture());
    DrawingFiles::Write(FileName(), drawing->Picture());
    MarkDirty();
}

} // namespace VidorudIvode
