#pragma once

#include "engine/core/Color.h"
#include "engine/physics/CircleCollider.h"
#include "game/core/names/AudioClipName.h"
#include "game/puzzles/painting/DraggedTool.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

class ClickActionStateChanger;
class SmartboardDrawingController;

/// Chooses the board's colour, and goes off when another colour is chosen.
class DrawingColorButtonController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnStateChanged(int state, bool playerClicked);
    void OnColorChanged(engine::Color color);

    engine::Ref<SmartboardDrawingController> drawingController;
    engine::Ref<ClickActionStateChanger> stateChanger; // 0: off
    engine::Color changeToColor;
    engine::Ref<engine::Object> lightOnGO;
};

/// Wipes the board that it is carried over.
class SmartboardEraserItemController final : public DraggedTool {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    void Work() override;
    void Lift() override;

private:
    static constexpr auto ERASE_AUDIO_CLIP = SoundSystem::AudioClipName::SFX_MoppingFloor;

    SmartboardDrawingController* FindBoard() const;

    engine::Ref<engine::CircleCollider> eraseCollider;
    float drawSize = 0; // the radius at rest, although a carried item is enlarged
    engine::Ref<SmartboardDrawingController> lastCanvas;
    SoundSystem::LoopingSound eraseLoop;
};

} // namespace VidorudIvode
