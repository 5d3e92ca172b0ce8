#pragma once

#include "engine/particles/ParticleSystem.h"
#include "game/core/names/Forward.h"
#include "game/puzzles/painting/DraggedTool.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

class ActionPaintBrushColorReceive;
class DrawingCanvasController;

ENGINE_ENUM(PaintingItemType, Default, Paintbrush, Eraser)

/// A brush, crayon or eraser: paints with its tip on the canvas that it is carried over.
class PaintingItemController final : public DraggedTool {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

protected:
    void Work() override;
    void Lift() override;

private:
    DrawingCanvasController* FindCanvas() const;
    void ColorPage();
    void PaintFreely(DrawingCanvasController& canvas);
    void LeaveCanvas();
    bool IsEraser() const { return paintingItemType == PaintingItemType::Eraser; }

    engine::Ref<engine::Collider> paintCollider;                            // a circle or a box
    engine::Ref<ActionPaintBrushColorReceive> actionPaintBrushColorReceive; // optional
    engine::Color brushColor = engine::kClear;
    PaintingItemType paintingItemType = PaintingItemType::Default;
    bool canPaintOnColorByNumbers = false;
    engine::Ref<engine::ParticleSystem> eraserParticles;
    bool playSound = false;
    SoundSystem::AudioClipName audioClipName{};     // once per drag, on a page
    SoundSystem::AudioClipName audioClipLoopName{}; // while painting freely

    engine::Ref<DrawingCanvasController> lastCanvas;
    bool hasPlayedSound = false;
    SoundSystem::LoopingSound paintLoop;
};

} // namespace VidorudIvode
