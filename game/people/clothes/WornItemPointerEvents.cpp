/*
 * Decides whether a touch on a dressed figure is a tap or pulls off a worn piece. A press near
 * such a piece is held in `press` and kept from the base class. Release replays it there as a tap,
 * while a drag or the long-press timer tries to turn it into a loose garment. If that fails, the
 * base class gets the touch from that moment on. Subclasses supply the outfit and do the actual
 * taking off.
 */
#include "game/people/clothes/WornItemPointerEvents.h"

#include "engine/reflection/Fields.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/TouchHandOver.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/saving/SavableItemLoader.h"

#include <algorithm>
#include <utility>

using engine::Vec2;

namespace VidorudIvode {

void WornItemPointerEvents::CategoriesPosition::Fields(engine::FieldVisitor& f)
{
    f("category", category);
    f("transform", transform);
    f("garment", garment);
}

void WornItemPointerEvents::Fields(engine::FieldVisitor& f)
{
    ClickPointerEvents::Fields(f);
    f("categoriesPositions", categoriesPositions);
}

// The held press is dropped, not replayed, so the figure does not hear of a touch that is cut
// short this way.
void WornItemPointerEvents::SwitchedOff()
{
    press.reset();
    ClickPointerEvents::SwitchedOff();
}

void WornItemPointerEvents::PointerDown(const PointerEvent& event)
{
    // One press is held at a time. A second finger, or a press with nothing to pull off near it,
    // goes straight to the base class.
    if (press || FindWornNear(event.worldPoint.XY()).empty())
        return ClickPointerEvents::PointerDown(event);
    press = event;
    longPress = StartRoutine(PullOffAfterLongPress());
}

// For a held press the base class receives the original press and then the release, and so sees a
// complete tap. Another finger's release leaves the held press alone.
void WornItemPointerEvents::PointerUp(const PointerEvent& event)
{
    if (const auto tap = EndPress(event.finger))
        ClickPointerEvents::PointerDown(*tap);
    ClickPointerEvents::PointerUp(event);
}

void WornItemPointerEvents::Drag(const PointerEvent& event)
{
    if (press && press->finger == event.finger)
        PullOff(event);
    else
        ClickPointerEvents::Drag(event);
}

engine::Routine WornItemPointerEvents::PullOffAfterLongPress()
{
    co_await engine::Seconds(GlobalParams::Params().pickupThresholdDuration);
    // The copy is needed because PullOff empties `press`, and a reference into it would then refer
    // to a destroyed event.
    PullOff(PointerEvent(*press));
}

// Call this only with the finger of the held press, since the result of EndPress is used
// unchecked. On failure `press` is already empty, so later drags of this finger reach the base
// class.
void WornItemPointerEvents::PullOff(const PointerEvent& event)
{
    const auto pressed = EndPress(event.finger);
    if (!TryPullOff(event, pressed->worldPoint.XY()))
        ClickPointerEvents::PointerDown(event);
}

std::optional<WornItemPointerEvents::PointerEvent> WornItemPointerEvents::EndPress(int finger)
{
    if (!press || press->finger != finger)
        return {};
    StopRoutine(longPress);
    return std::exchange(press, {});
}

// Sorts the member list itself. The sort is stable, so entries on the same point keep their listed
// order however often this runs.
std::vector<const ItemBaseSO*> WornItemPointerEvents::FindWornNear(Vec2 point)
{
    const AttachmentsHandler* outfit = BlockPointerEvents ? nullptr : OutfitToPullFrom();
    if (!outfit)
        return {};

    std::ranges::stable_sort(categoriesPositions, {}, [point](const CategoriesPosition& entry) {
        return (entry.transform->GetTransform().Position().XY() - point).Length();
    });
    std::vector<const ItemBaseSO*> found;
    for (const CategoriesPosition& entry : categoriesPositions) {
        // An Ignore point shuts out whatever lies farther away. With a hat at distance 1, Ignore
        // at 2 and shoes at 3, only the hat is found. There is no other limit on distance.
        if (entry.category == Category::Ignore)
            break;
        const ItemBaseSO* worn = outfit->GetDressUpItem(entry.category);
        if (worn && worn->GetItemID().find(entry.garment) != std::string::npos)
            found.push_back(worn);
    }
    return found;
}

bool WornItemPointerEvents::TryPullOff(const PointerEvent& event, Vec2 pressed)
{
    const Vec2 finger = event.worldPoint.XY();
    // If no garment can be made of the nearest piece, the next one is tried. A piece is taken off
    // only once its garment exists, so a failure leaves it worn.
    for (const ItemBaseSO* worn : FindWornNear(pressed)) {
        ItemDraggable* garment = SavableItemLoader::SpawnItemDraggable({finger, 0}, *worn);
        if (!garment)
            continue;
        // Lowered by half its height to hang from the finger: at y 4 with a half height of 1.5, it
        // is placed at y 2.5.
        garment->GetTransform().SetPosition({finger - Vec2(0, garment->GetBoundsCollider()->GetHalfHeight(true)), 0});
        TakeOff(*worn, *garment);
        HandTouchTo(*garment, event);
        return true;
    }
    return false;
}

} // namespace VidorudIvode
