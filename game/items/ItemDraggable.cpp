#include "game/items/ItemDraggable.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"

#include <cmath>

namespace VidorudIvode {

using namespace engine;

namespace {

constexpr int kCarriedOrder = 32767;
constexpr float kLift = 0.3f; // so that the finger does not hide the thing

} // namespace

void ItemDraggable::Fields(FieldVisitor& f) { f.Getter("IsDragging", this, &ItemDraggable::IsDragging); }

void ItemDraggable::Started() { PutDown(); }

void ItemDraggable::SwitchedOff() { finger = kNoFinger; }

void ItemDraggable::PointerClick(const PointerEvent&)
{
    Tween::CancelAll(GetObject());
    GetTransform().SetLocalScale({1, 1, 1});
    Tween::Scale(*this, {0.85f, 1.2f, 1}, 0.4f).Ease(Ease::Punch);
}

void ItemDraggable::DragBegin(const PointerEvent& event)
{
    if (IsDragging())
        return; // another finger has it
    finger = event.finger;
    grip = GetTransform().Position().XY() - event.worldPoint.XY() + Vec2(0, kLift);
    SetOrder(kCarriedOrder);
    Follow(event.worldPoint.XY());
}

void ItemDraggable::Drag(const PointerEvent& event)
{
    if (event.finger == finger)
        Follow(event.worldPoint.XY());
}

void ItemDraggable::DragEnd(const PointerEvent& event)
{
    if (event.finger != finger)
        return;
    finger = kNoFinger;
    PutDown();
}

void ItemDraggable::Follow(Vec2 point)
{
    const Vec2 feet = point + grip;
    GetTransform().SetPosition({feet.x, feet.y, GetTransform().Position().z});
}

/// Whatever stands lower stands nearer.
void ItemDraggable::PutDown()
{
    const Vec3 feet = GetTransform().Position();
    GetTransform().SetPosition({feet.x, feet.y, feet.y * 10});
    SetOrder(static_cast<int>(std::lround(feet.y * -100)));
}

void ItemDraggable::SetOrder(int order)
{
    for (Renderer* renderer : GetAllInChildren<Renderer>(true))
        renderer->SetOrder(order);
}

} // namespace VidorudIvode
