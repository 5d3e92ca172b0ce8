#pragma once

#include "engine/core/Event.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/items/Forward.h"
#include "game/items/drag/InputHandler.h"
#include "game/sound/AudioSourceControllerBase.h"

#include <optional>

namespace VidorudIvode {

class Drawing;

/// A fixed board on which one finger at a time draws. Its file is named after the board's object.
class SmartboardDrawingController final : public engine::Component {
public:
    using Vec2 = engine::Vec2;

    void ChangeDrawingColor(engine::Color color);
    /// One step of a tool's stroke, which is independent of the finger's.
    void PaintWithItem(Vec2 center, float radius, engine::Color color);
    /// Ends the tool's stroke, and writes the file.
    void ResetItemPaintState();
    /// True if something in front of the board keeps a tool with these bounds off it.
    bool IsCovered(const engine::Rect& toolBounds) const { return cover && cover->Bounds().Intersects(toolBounds); }

    engine::Event<engine::Color> OnColorChangeActions;
    engine::Event<> OnDraw; // after each drag step that drew

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;
    void Update() override { DrawToFinger(); }

private:
    void PaintShapeMoving(Vec2 from, Vec2 to, float radius, engine::Color color);
    void OnPointerDown(const engine::PointerEvent& event);
    void DrawToFinger();
    void OnPointerUp(const engine::PointerEvent& event);
    void StartDrawingLoop();
    void StopDrawingLoop();

    engine::Ref<ItemBase> selfItem;
    engine::Ref<Drawing> drawing;
    engine::Ref<ClickPointerEvents> clickPointerEvents;
    engine::Ref<engine::PolygonCollider> polygonCollider; // the drawable area
    engine::Ref<engine::Collider> cover;                  // optional: a screen that can be pulled over it
    int textureWidth = 512;
    int textureHeight = 256;
    float pixelsPerUnit = 100;
    float drawSize = 0.1f; // the finger's radius

    InputHandler inputHandler;
    bool isDrawing = false;
    Vec2 lastShapeCenter;
    std::optional<Vec2> lastItemCenter;
    engine::Color currColor = engine::kClear;
    SoundSystem::AudioHandle audioSource; // held until it has faded out
    bool isLoopWanted = false;
};

} // namespace VidorudIvode
