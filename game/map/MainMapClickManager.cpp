/*
 * Turns the first touch into press, click and release calls on registered map objects. Press
 * remembers the target and the starting point, Drag marks the touch once it has moved too far, and
 * Release clicks if it may, ends the press and clears the state. Targets are found by physics
 * overlap, then chosen by layer and by the order of the registered list.
 */
#include "game/map/MainMapClickManager.h"

#include "engine/devgui/DevGui.h"
#include "engine/input/Slip.h"
#include "engine/input/Touches.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/devtools/CheatsManager.h"
#include "game/map/IntroManager.h"
#include "game/map/reset/ResetAreaButton.h"
#include "game/scenes/ScenesManagement.h"

#include <algorithm>

using engine::Collider;
using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

void MainMapClickManager::Fields(engine::FieldVisitor& f)
{
    f("clickLayerMask", clickLayerMask);
    f.Shown("isDragging", isDragging);
}

void MainMapClickManager::RegisterClickable(IMapClickable& clickable)
{
    auto& list = registeredClickables;
    // Drops references whose object is gone, since the search below calls ClickPriority on the
    // entries.
    std::erase_if(list, [](const Ref<IMapClickable>& known) { return !known; });
    if (std::ranges::find(list, Ref<IMapClickable>(clickable)) != list.end())
        return;
    // Finds the first strictly lower priority, so equals keep their order of registration. With 3
    // and 1 in the list, a new 2 goes between them and a new 1 goes to the end.
    const auto lower = std::ranges::find_if(
        list, [&](const Ref<IMapClickable>& known) { return known->ClickPriority() < clickable.ClickPriority(); });
    list.insert(lower, clickable);
}

void MainMapClickManager::UnregisterClickable(IMapClickable& clickable)
{
    std::erase(registeredClickables, Ref<IMapClickable>(clickable));
}

bool MainMapClickManager::TakesTouches()
{
    const IntroManager* intro = IntroManager::Instance();
    const ScenesManagement* scenes = ScenesManagement::Instance();
    return intro && intro->State() == IntroState::Map && !(scenes && scenes->IsLoading()) &&
           !CheatsManager::IsCheatManagerActive();
}

void MainMapClickManager::Update()
{
    if (engine::Touches::Current().empty())
        return;
    const engine::Touch& touch = engine::Touches::Current().front();
    switch (touch.phase) {
        using enum engine::TouchPhase;
    case Began:
        return TakesTouches() ? Press(touch.position) : void();
    case Moved:
    case Still:
        return Drag(touch.position);
    case Ended:
        // Only the click depends on TakesTouches. A press that began earlier still gets its
        // OnPressUp if the map has stopped taking touches meanwhile.
        return Release(touch.position, TakesTouches());
    case Cancelled:
        return Release(touch.position, false);
    }
}

void MainMapClickManager::Press(Vec2 pixel)
{
    if (engine::DevGui::Covers(pixel) || engine::Canvas::Under(pixel)) // that takes the touch
        return;
    IMapClickable* target = FindTarget(pixel);
    if (!target)
        return;
    pressedObject = target;
    isPointerDown = true;
    isDragging = false;
    initialTouchPosition = pixel;
    target->OnPressDown();
}

void MainMapClickManager::Drag(Vec2 pixel)
{
    // Measured from the first point and not undone here, so a finger that wanders off and returns
    // still counts as dragging.
    if (isPointerDown && engine::SlipOf(initialTouchPosition, pixel) > DRAG_THRESHOLD)
        isDragging = true;
}

void MainMapClickManager::Release(Vec2 pixel, bool canClick)
{
    // The finger may have moved since the last update, so the final position is tested too.
    Drag(pixel);
    if (isPointerDown && pressedObject) {
        if (canClick && !isDragging && IsOnPressed(pixel))
            pressedObject->OnClicked();
        // Tested again because OnClicked may have done away with the object.
        if (pressedObject)
            pressedObject->OnPressUp();
    }
    pressedObject = nullptr;
    isPointerDown = false;
    isDragging = false;
}

/// A finger that slips off the edge still counts.
bool MainMapClickManager::IsOnPressed(Vec2 pixel) const
{
    // Both lookups are made anew at release and ask CanBeClicked, so an object that became
    // unavailable during the press gets no click.
    return pressedObject == FindTarget(pixel) || pressedObject == FindTarget(initialTouchPosition);
}

/// Hints take priority over buildings where they overlap.
IMapClickable* MainMapClickManager::FindTarget(Vec2 pixel) const
{
    uint32_t layers = 0;
    for (const std::string& layer : clickLayerMask)
        layers |= engine::Layers::Mask({layer});
    std::vector<Collider*> hits;
    engine::Physics::OverlapPoint(hits, engine::Camera::Main()->ScreenToWorld(pixel).XY(), layers);
    if (std::ranges::any_of(hits, [](const Collider* hit) { return hit->Get<ResetAreaButton>(); }))
        return nullptr; // the reset button handles its own touches
    // The layer is the outer loop, so a hint beats a building whatever their priorities;
    // ClickPriority decides only within one layer. Objects on other layers are not returned, even
    // if clickLayerMask includes them.
    for (const char* name : {HINT_LAYER, MAP_AREA_LAYER}) {
        const int layer = engine::Layers::Index(name);
        for (const Ref<IMapClickable>& clickable : registeredClickables)
            if (clickable && clickable->CanBeClicked())
                for (const Collider* hit : hits)
                    if (hit == clickable->GetCollider() && hit->GetObject().Layer() == layer)
                        return clickable.Get();
    }
    return nullptr;
}

} // namespace VidorudIvode
