/*
 * Plays the game at random, frame by frame, and reports which items it saw and which were
 * destroyed. PlayFor does the bookkeeping, moves the fingers and then runs a frame; Move decides
 * for one finger whether it presses, waits, drags or lifts. Press plans a whole gesture in
 * advance: where it starts, what it heads for and how long it lasts. The random choices share one
 * generator, so the order of the calls to Chance and Pick is part of what a seed means.
 */
#include "tests/support/WildPlayer.h"

#include "engine/input/Pointer.h"
#include "engine/input/Touches.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/UiRect.h"
#include "game/core/names/SceneNames.h"
#include "game/doors/DoorActions.h"
#include "game/items/ItemDraggable.h"
#include "game/items/drag/ScrollController.h"
#include "game/placement/OverlapInteraction.h"
#include "game/saving/SavableItem.h"
#include "game/scenes/ScenesManagement.h"
#include "tests/support/Finger.h"
#include "tests/support/Play.h"

#include <algorithm>
#include <functional>

using engine::Object;
using engine::Touches;
using engine::Vec2;
using namespace VidorudIvode;

namespace {

/// The active objects of the scene that have a T and meet the condition.
template <class T>
std::vector<Object*> ObjectsWith(const std::function<bool(const Object&)>& isWanted = {})
{
    // An object enters the list once for every T found on it. Without a condition, nothing is
    // filtered.
    std::vector<Object*> found;
    for (const Object* root : engine::Scenes::Active().Roots())
        for (T* component : root->GetAllInChildren<T>())
            if (!isWanted || isWanted(component->GetObject()))
                found.push_back(&component->GetObject());
    return found;
}

bool IsInView(const Object& object)
{
    // Judges by a single pixel of the object, so one that is half off the screen may count either
    // way.
    return engine::Rect{{}, engine::Screen::Size()}.Contains(Finger::PixelOf(object));
}
bool IsPerson(const Object& object) { return object.Get<ItemDraggable>() && object.Get<ItemDraggable>()->IsAvatar(); }

} // namespace

std::vector<std::string> WildPlayer::Playgrounds()
{
    std::vector<std::string> scenes = AllRooms();
    scenes.insert(scenes.end(), {"AvatarSelection", "AvatarCustomization"});
    return scenes;
}

void WildPlayer::PlayFor(int frames)
{
    for (int frame = 0; frame < frames; ++frame) {
        // Comes before a possible scene change, so the items of the room are looked at while it
        // still stands.
        KeepBooks();
        if (ScenesManagement::GetActiveSceneNameEnum() == SceneNames::MainMap || Chance(900))
            ScenesManagement::Instance()->LoadScene(Pick(playgrounds));
        else
            for (int id = 0; id < std::ssize(fingers); ++id)
                Move(id);
        // About one frame in 40 is a slow one.
        Chance(40) ? play.SlowFrames(1) : play.Frames(1);
    }
}

void WildPlayer::Rest()
{
    for (int id = 0; id < std::ssize(fingers); ++id)
        Lift(id);
    // Items can still fall, land or be destroyed after the fingers are up, so the bookkeeping goes
    // on during these frames.
    for (int frame = 0; frame < 240; ++frame) {
        KeepBooks();
        play.Frames(1);
    }
}

void WildPlayer::KeepBooks()
{
    // Subscribes once per ItemEvents. While `watched` is set no second handler is added, which
    // would report the same item twice; when it is empty, the next call tries again.
    if (!watched && (watched = ItemEvents::Instance()))
        watched->OnItemDestroy.Add(this, [this](ItemBase& item) {
            if (const SavableItem* savable = item.GetSavableItem(); savable && !item.IsAvatar())
                OnUsedUp(savable->OriginalID());
        });
    // Searching the scene on one call in 20 is enough for a sample, and a scene that is still
    // loading is left alone.
    if (Chance(20) && !ScenesManagement::Instance()->IsLoading())
        for (const Object* object : ObjectsWith<SavableItem>())
            if (const auto* item = object->Get<SavableItem>(); item->HasItemID())
                OnSeen(item->OriginalID());
}

// What to aim at

Vec2 WildPlayer::AnyPixel()
{
    // Keeps off the edges: on a screen 1000 high, y falls between 17 and 833.
    std::uniform_real_distribution<float> share(0.02f, 0.98f);
    return engine::Screen::Size() * Vec2{share(random), 0.85f * share(random)}; // below the top buttons
}

Object* WildPlayer::AnyItem(bool person)
{
    // Without `person` the choice includes people as well. Null if nothing suitable is in view.
    return Pick(ObjectsWith<ItemDraggable>([=](const Object& o) { return (!person || IsPerson(o)) && IsInView(o); }));
}

/// A widget, or a fixed thing in the room that answers a touch.
Object* WildPlayer::AnyControl()
{
    // A touch target that belongs to a draggable item is not a control, as AnyItem covers those.
    const auto isControl = [](const Object& object) {
        return object.Get<engine::PointerTarget>() && !object.GetInParents<ItemDraggable>() && IsInView(object) &&
               object.Name() != "TownButton";
    };
    return Pick(Chance(2) ? ObjectsWith<engine::UiRect>(isControl) : ObjectsWith<engine::Collider>(isControl));
}

Object* WildPlayer::AnyTargetFor(const Object& carried)
{
    // Doors need not be in view, because Move scrolls to its target. For a thing that is not a
    // person, the lines below give no target in a quarter of the cases, an OverlapInteraction in
    // another quarter and an item in half.
    if (IsPerson(carried) && Chance(3))
        return Pick(ObjectsWith<ActionLoadScene>());
    if (Chance(4))
        return nullptr;
    return Chance(3) ? Pick(ObjectsWith<OverlapInteraction>(IsInView)) : AnyItem(Chance(2));
}

// Gestures

void WildPlayer::Press(int id)
{
    // Jumping to some item now and then brings parts of a wide room into view that AnyItem would
    // otherwise not offer.
    if (ScrollController* scroll = ScrollController::Instance(); scroll && Chance(12))
        if (const Object* item = Pick(ObjectsWith<ItemDraggable>()))
            scroll->SetCameraXPos(item->GetTransform().Position().x);
    const Object* item = Chance(3) ? nullptr : AnyItem(Chance(3));
    // With no item, one press in three goes to any pixel and the others to a control. If there is
    // no control either, it is again any pixel.
    const Object* pressed = item || Chance(3) ? item : AnyControl();
    // A tap lives for 3 frames and is lifted in the fourth, before Move would start to drag. Other
    // gestures live for 20 to 59 frames.
    const bool isTap = Chance(item ? 4 : 2);
    fingers[id] = {.pixel = pressed ? Finger::PixelOf(*pressed) : AnyPixel(),
                   .target = item ? AnyTargetFor(*item) : nullptr,
                   .aim = AnyPixel(),
                   .life = isTap ? 3 : 20 + static_cast<int>(random() % 40)};
    Touches::Down(id, fingers[id].pixel);
}

void WildPlayer::Move(int id)
{
    Touch& finger = fingers[id];
    // An idle finger waits 6 frames on average before its next press.
    if (!Touches::Find(id))
        return Chance(6) ? Press(id) : void();
    if (++finger.age > finger.life)
        return Lift(id);
    if (finger.age < 5)
        return;
    // If the target is gone by now, the finger keeps heading for the last `aim`.
    if (finger.target) {
        if (!IsInView(*finger.target) && ScrollController::Instance())
            ScrollController::Instance()->SetCameraXPos(Finger::PointOf(*finger.target).x);
        // Worked out anew in each frame, after the scrolling, since both the camera and the target
        // may have moved.
        finger.aim = Finger::PixelOf(*finger.target);
    }
    // Covers 30% of the remaining way per frame: 100 pixels become 70, then 49. Even the shortest
    // drag makes 16 such moves, which leaves less than one pixel if the target stands still.
    finger.pixel = Lerp(finger.pixel, finger.aim, 0.3f);
    Touches::Move(id, finger.pixel);
}

void WildPlayer::Lift(int id)
{
    // An idle finger is skipped, so Rest can call this for all of them.
    if (Touches::Find(id))
        Touches::Up(id, fingers[id].pixel);
}
