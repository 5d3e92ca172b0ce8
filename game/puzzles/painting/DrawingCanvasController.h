#pragma once

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Dictionary.h"
#include "engine/render/Image.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/puzzles/painting/ColorByNumbersPage.h"
#include "game/saving/ICloneListener.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ActionEaselPlacement;
class Drawing;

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

/// A sheet to paint on, freely or by numbers. On an easel a tap turns a blank sheet to its next mode, and
/// takes a painted one off. Mode and part colours are in the item's record, a free drawing in a file.
class DrawingCanvasController : public ClickActionBase, public SavableComponent<CanvasSaveData>, public ICloneListener {
public:
    /// Clears the sheet, and keeps its mode.
    void Initialize();
    PaintingType GetPaintingType() const { return paintingType; }
    bool IsPainted() const;
    virtual bool CanPaint() const;

    /// One step of a stroke with a circle or box collider. False, and no paint, on a page.
    bool TryPaintShapeMoving(const engine::Collider& shape, engine::Color brushColor);
    /// The next step with that shape is a single stamp.
    void ResetPaintState(const engine::Collider& shape) { lastShapeCenters.Remove(shape); }
    void MarkDirty();

    // The parts of a page catch tools only on an easel.
    void TryEnableCollision() { SetPartsCollide(true); }
    void TryDisableCollision() { SetPartsCollide(false); }

    CanvasSaveData State() const override;
    void Restore(const CanvasSaveData& record) override;
    ComponentState IsModified() const override;
    void OnClonedFrom(SavableItem& original) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Update() override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    static constexpr double AUTO_SAVE_DELAY = 1;

    void ShowDrawing(engine::Image picture);
    void ShowBlankDrawing() { ShowDrawing({textureWidth, textureHeight}); }
    void Stamp(const engine::Collider& shape, engine::Vec2 center, engine::Color color);
    std::string FileName() const;
    void CreatePage();
    void DestroyPage();
    void SetPartsCollide(bool on);

    engine::Ref<ItemBase> itemDraggable;
    engine::Ref<ActionEaselPlacement> actionEaselPlacement; // optional
    bool canPaintWithoutEasel = false;
    engine::Ref<engine::SpriteRenderer> canvasSpriteRenderer; // with a Drawing beside it
    engine::Ref<engine::BoxCollider> canvasCollider;
    int textureWidth = 256;
    int textureHeight = 256;
    std::vector<engine::Ref<ColorByNumbersPage>> colorByNumbersPages; // templates
    engine::Ref<engine::Object> colorByNumbersParent;
    PaintingType paintingType = PaintingType::Free;

    engine::Ref<Drawing> drawing;
    engine::Ref<ColorByNumbersPage> activeColorByNumbersPage;
    engine::Dictionary<engine::Ref<const engine::Collider>, engine::Vec2> lastShapeCenters; // of running strokes
    double lastPaintTime = 0;
    bool isDirty = false;
};

/// The same, for a surface that is not a loose sheet.
class DrawingAreaController final : public DrawingCanvasController {};

} // namespace VidorudIvode
