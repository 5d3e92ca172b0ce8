#pragma once

#include "engine/core/Vec.h"
#include "engine/input/Pointer.h"
#include "game/core/MonoSingleton.h"
#include "game/map/IMapClickable.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// Dispatches taps on the town map to IMapClickables. Only the first finger counts, and a drag, which rotates the town,
/// is not a tap.
class MainMapClickManager final : public MonoSingleton<MainMapClickManager> {
public:
    static constexpr float DRAG_THRESHOLD = engine::Pointers::kDragPixels * 720 / 1080; // by SlipOf; as in the rooms
    static constexpr const char* MAP_AREA_LAYER = "MainMapArea";
    static constexpr const char* HINT_LAYER = "Hint";

    void RegisterClickable(IMapClickable& clickable);
    void UnregisterClickable(IMapClickable& clickable);

    void Fields(engine::FieldVisitor& f) override;
    void Update() override;

private:
    using Vec2 = engine::Vec2;

    static bool TakesTouches();
    void Press(Vec2 pixel);
    void Drag(Vec2 pixel);
    void Release(Vec2 pixel, bool canClick);
    bool IsOnPressed(Vec2 pixel) const;
    IMapClickable* FindTarget(Vec2 pixel) const;

    std::vector<std::string> clickLayerMask{MAP_AREA_LAYER, HINT_LAYER};
    std::vector<engine::Ref<IMapClickable>> registeredClickables; // the highest priority first
    engine::Ref<IMapClickable> pressedObject;
    Vec2 initialTouchPosition;
    bool isPointerDown = false;
    bool isDragging = false;
};

} // namespace VidorudIvode
