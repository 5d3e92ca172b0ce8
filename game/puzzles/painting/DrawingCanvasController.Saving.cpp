#include "game/puzzles/painting/DrawingCanvasController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "game/items/ItemBase.h"
#include "game/puzzles/painting/Drawing.h"
#include "game/puzzles/painting/DrawingFiles.h"
#include "game/saving/SavableItem.h"

namespace VidorudIvode {

namespace {

struct PartSaveData {
    int PartIndex = 0;
    engine::Color Color = engine::kClear;

    void Fields(engine::FieldVisitor& f)
    {
        f("<PartIndex>k__BackingField", PartIndex);
        f("<Color>k__BackingField", Color);
    }
};

struct CanvasSaveData {
    int Mode = 0; // a PaintingType, unless the record is damaged
    std::vector<PartSaveData> ColorByNumbersParts;

    void Fields(engine::FieldVisitor& f)
    {
        f("<PaintingType>k__BackingField", Mode);
        f("<ColorByNumbersParts>k__BackingField", ColorByNumbersParts);
    }
};

} // namespace

std::string DrawingCanvasController::FileName() const
{
    SavableItem* savable = itemDraggable->GetSavableItem();
    return savable ? savable->InstanceID() : Drawing::FileNameOfKind(*itemDraggable);
}

ComponentState DrawingCanvasController::IsModified() const
{
    return isDirty ? ComponentState::Modified : ComponentState::Unmodified;
}

std::string DrawingCanvasController::GetComponentDataJSON() const
{
    CanvasSaveData record{static_cast<int>(paintingType), {}};
    if (activeColorByNumbersPage)
        for (int index = 0; const auto& part : activeColorByNumbersPage->GetParts())
            record.ColorByNumbersParts.push_back({index++, part->GetSpriteRenderer().GetColor()});
    return engine::ToJson(record);
}

void DrawingCanvasController::LoadComponentDataFromJSON(const std::string& json)
{
    CanvasSaveData record;
    if (!engine::FromJson(json, record))
        return engine::LogInfo("No valid data found in JSON, skipping.");
    paintingType = static_cast<PaintingType>(record.Mode);
    if (engine::NameOf(paintingType).empty()) {
        paintingType = PaintingType::Free;
        return ShowBlankDrawing();
    }

    if (paintingType == PaintingType::Free) {
        auto picture = DrawingFiles::Read(FileName());
        if (!picture)
            return ShowBlankDrawing();
        ShowDrawing(std::move(*picture));
        return MarkDirty();
    }

    CreatePage();
    if (!activeColorByNumbersPage)
        return;
    const auto& parts = activeColorByNumbersPage->GetParts();
    for (const PartSaveData& saved : record.ColorByNumbersParts)
        if (saved.PartIndex >= 0 && saved.PartIndex < std::ssize(parts))
            parts[static_cast<size_t>(saved.PartIndex)]->GetSpriteRenderer().SetColor(saved.Color);
}

void DrawingCanvasController::OnClonedFrom(SavableItem& original)
{
    const auto* source = original.GetInChildren<DrawingCanvasController>(true);
    if (!source || paintingType != PaintingType::Free || !source->IsPainted())
        return;
    ShowDrawing(source->drawing->Picture());
    DrawingFiles::Write(FileName(), drawing->Picture());
    MarkDirty();
}

} // namespace VidorudIvode
