/*
 * Turns each touch into a Gesture that lives from press to release and tells components about it.
 * Step feeds the current touches to Follow, which starts a gesture with Press, continues it with
 * Move and ends it with Release. All of them find the object under the finger through Under, where
 * surfaces come before the world's colliders, and reach handlers through Tell. A finished gesture
 * is only marked as over and stays in the list until the next Step, so gestures can be released
 * while the list is being walked.
 */
#include "engine/core/PerRun.h"
#include "engine/input/Pointer.h"
#include "engine/input/TouchedAt.h"
#include "engine/input/Touches.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Object.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

/// State of one finger from press to release.
struct Gesture {
    // Besides being passed to handlers, this is the gesture's memory: `under`, `position` and
    // `pressed` carry over from frame to frame.
    PointerEvent event;
    Ref<Object> entered; // got PointerEnter but no PointerExit yet
    Ref<Object> dragged; // receives the drag, if one begins
    bool isOver = false;
};

struct PointerState {
    std::vector<PointerSurface> surfaces;
    uint32_t layers = Layers::kAll;
    std::vector<Gesture> gestures;
};
PerRun<PointerState> pointerState;

/// The nearest object at or above `from` with an active T component.
template <class T>
Object* Taker(Object* from)
{
    // An object whose T components are all off is passed over, and the search goes on to its
    // parent.
    for (Object* at = from; at; at = at->Parent())
        for (Component* component : at->Components())
            if (component->IsOn() && component->As<T>())
                return at;
    return nullptr;
}

bool IsOn(const Object& object, Vec2 point)
{
    return std::ranges::any_of(object.Components(), [point](Component* component) {
        const auto* collider = component->As<Collider>();
        return collider && collider->IsOn() && collider->Contains(point);
    });
}

/// The object that was under the finger before keeps it while the finger is on its collider.
Object* Under(Vec2 pixel, Object* before)
{
    // The first surface that answers wins, even over the object that had the finger before.
    for (const PointerSurface surface : pointerState->surfaces)
        if (Object* object = surface(pixel))
            return object;
    const Camera* camera = Camera::Main();
    // Without a main camera only surfaces can be hit.
    if (!camera)
        return nullptr;
    const Vec2 point = camera->ScreenToWorld(pixel).XY();
    return before && Pointers::TakesTouches(*before) && IsOn(*before, point) ? before
                                                                             : TouchedAt(point, pointerState->layers);
}

/// Takes the event by value because a handler may call HandOver.
template <class T>
void Tell(const Ref<Object>& object, void (T::*what)(const PointerEvent&), const PointerEvent event)
{
    if (!object)
        return;
    const std::vector<Component*> components = object->Components(); // copied: handlers may add components
    // IsOn is asked just before each call, so a component that an earlier handler turned off is
    // left out.
    for (Component* component : components)
        if (T* target = component->As<T>(); target && component->IsOn())
            (target->*what)(event);
}

void LookUnder(PointerEvent& event)
{
    Object* under = Under(event.position, event.under.Get());
    event.under = under;
    // The depth is that of the object under the finger, or 0 over empty space. Without a camera
    // the last point stays.
    if (const Camera* camera = Camera::Main())
        event.worldPoint = {camera->ScreenToWorld(event.position).XY(), under ? under->GetTransform().Position().z : 0};
}

void EnterAndExit(Gesture& gesture)
{
    LookUnder(gesture.event);
    const Ref<Object> entered = Taker<PointerTarget>(gesture.event.under.Get());
    if (entered == gesture.entered)
        return;
    // The exit is told before the enter. Either object may be null, as when the finger comes from
    // or goes to empty space, and Tell then does nothing.
    Tell(std::exchange(gesture.entered, entered), &PointerTarget::PointerExit, gesture.event);
    Tell(entered, &PointerTarget::PointerEnter, gesture.event);
}

void Press(Gesture& gesture)
{
    EnterAndExit(gesture);
    Object* under = gesture.event.under.Get();
    // The two are looked up separately and may differ: for a button in a list, the button gets the
    // press and the list is ready for the drag. Either may be null.
    gesture.event.pressed = Taker<PointerTarget>(under);
    gesture.dragged = Taker<DragTarget>(under);
    Tell(gesture.event.pressed, &PointerTarget::PointerDown, gesture.event);
    Tell(gesture.dragged, &DragTarget::DragPossible, gesture.event);
}

void BeginDrag(Gesture& gesture)
{
    PointerEvent& event = gesture.event;
    if (event.pressed != gesture.dragged) { // e.g. a list takes over from a button inside it
        Tell(event.pressed, &PointerTarget::PointerUp, event);
        // Clearing it keeps Release from sending a second PointerUp or a click. If one object
        // takes both, it stays pressed and gets its PointerUp at the end.
        event.pressed = nullptr;
    }
    event.dragging = true;
    Tell(gesture.dragged, &DragTarget::DragBegin, event);
}

bool HasSlippedOnly(const PointerEvent& event)
{
    // Scales with the height of the screen: at twice kDesignHeight the limit is 54 pixels. A
    // distance of exactly the limit is still a slip.
    const float threshold = Pointers::kDragPixels * Screen::Size().y / Screen::kDesignHeight;
    return Distance(event.pressPosition, event.position) <= threshold;
}

/// Whether the finger lifts from the pressed object. One that slips off its edge still counts.
bool IsOnPressed(const PointerEvent& event)
{
    const auto isThere = [&](Object* under) { return Taker<PointerTarget>(under) == event.pressed; };
    // The second test looks at the point of the press afresh, so it fails if the pressed object
    // has moved away from there or something else now covers it.
    return isThere(event.under.Get()) || (HasSlippedOnly(event) && isThere(Under(event.pressPosition, nullptr)));
}

void Move(Gesture& gesture, Vec2 to)
{
    PointerEvent& event = gesture.event;
    // Must come before the position is overwritten.
    event.delta = to - event.position;
    event.position = to;
    EnterAndExit(gesture); // even if the finger is still: objects move under it
    if (event.delta == Vec2{} || !gesture.dragged)
        return;
    // The frame that begins a drag also sends a Drag, with that frame's delta and not the whole
    // way from the press.
    if (!event.dragging && !HasSlippedOnly(event))
        BeginDrag(gesture);
    if (event.dragging)
        Tell(gesture.dragged, &DragTarget::Drag, event);
}

void Release(Gesture& gesture, bool cancelled)
{
    // Set before any handler runs, so a handler that calls CancelAll cannot release the same
    // gesture twice.
    if (std::exchange(gesture.isOver, true))
        return;
    PointerEvent& event = gesture.event;
    event.cancelled = cancelled;
    // Decided before PointerUp is sent, because that handler may move or remove what is under the
    // finger.
    const bool isClick = !cancelled && !event.dragging && event.pressed && IsOnPressed(event);
    Tell(event.pressed, &PointerTarget::PointerUp, event);
    if (isClick)
        Tell(event.pressed, &PointerTarget::PointerClick, event);
    if (event.dragging)
        Tell(gesture.dragged, &DragTarget::DragEnd, event);
    Tell(std::exchange(gesture.entered, nullptr), &PointerTarget::PointerExit, event);
}

void Follow(const Touch& touch)
{
    auto& gestures = pointerState->gestures;
    if (touch.phase == TouchPhase::Began) {
        Gesture& gesture = gestures.emplace_back();
        gesture.event.finger = touch.finger;
        gesture.event.position = gesture.event.pressPosition = touch.position;
        return Press(gesture);
    }
    const auto gesture = std::ranges::find(gestures, touch.finger, [](const Gesture& g) { return g.event.finger; });
    // A finger whose gesture was cancelled is ignored until it touches down again, even if it
    // stays on the screen.
    if (gesture == gestures.end() || gesture->isOver)
        return;
    // The last position counts first, so the release, its click test and DragEnd all use the point
    // where the finger lifted.
    Move(*gesture, touch.position);
    if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled)
        Release(*gesture, touch.phase == TouchPhase::Cancelled);
}

} // namespace

void Pointers::Step()
{
    std::erase_if(pointerState->gestures, [](const Gesture& g) { return g.isOver; });
    for (const Touch& touch : Touches::Current())
        Follow(touch);
}

void Pointers::CancelAll()
{
    for (Gesture& gesture : pointerState->gestures)
        Release(gesture, true);
}

void Pointers::AddSurface(PointerSurface surface) { pointerState->surfaces.push_back(surface); }
bool Pointers::TakesTouches(Object& object) { return Taker<PointerTarget>(&object) || Taker<DragTarget>(&object); }

void Pointers::SetLayers(uint32_t layers) { pointerState->layers = layers; }

bool Pointers::IsAnyPressed()
{
    // Finished gestures can still be in the list and do not count.
    return std::ranges::any_of(pointerState->gestures, [](const Gesture& g) { return !g.isOver; });
}

void Pointers::HandOver(int finger, Object& to)
{
    for (Gesture& gesture : pointerState->gestures)
        if (gesture.event.finger == finger && !gesture.isOver) {
            // Nobody is told of the change: the old object gets no PointerUp and the new one no
            // PointerDown. If a drag is under way, the new taker gets Drag and DragEnd without a
            // DragBegin. If `to` and its parents have no taker of a kind, those events go nowhere.
            gesture.event.pressed = Taker<PointerTarget>(&to);
            gesture.dragged = Taker<DragTarget>(&to);
        }
}

} // namespace engine
