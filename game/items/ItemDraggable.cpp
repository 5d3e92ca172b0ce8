#include "game/items/ItemDraggable.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Object.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Tween.h"

#include <algorithm>
#include <cmath>

namespace VidorudIvode {

using namespace engine;

namespace {

constexpr int kCarriedOrder = 32767;
constexpr float kLift = 0.3f;  // so that the finger does not hide the thing
constexpr float kLeast = 0.7f; // of a thing stays in view, to be taken again

} // namespace

void ItemDraggable::Fields(FieldVisitor& f)
{
    f("pickUpSound", pickUpSound);
    f("putDownSound", putDownSound);
    f.Getter("IsDragging", this, &ItemDraggable::IsDragging);
}

void ItemDraggable::Started() { Rest(); }

void ItemDraggable::SwitchedOff() { finger = kNoFinger; }

void ItemDraggable::PointerClick(const PointerEvent&)
{
    Tween::CancelAll(GetObject());
    GetTransform().SetLocalScale({1, 1, 1});
    Tween::Scale(*this, {0.85f, 1.2f, 1}, 0.4f).Ease(Ease::Punch);
    Play(pickUpSound.Get());
}

void ItemDraggable::DragBegin(const PointerEvent& event)
{
    if (IsDragging())
        return; // another finger has it
    finger = event.finger;
    const Vec3 pressed = Camera::Main()->ScreenToWorld(event.pressPosition);
    grip = (GetTransform().Position() - pressed).XY() + Vec2(0, kLift);
    SetOrder(kCarriedOrder);
    Follow(event.worldPoint.XY());
    Play(pickUpSound.Get());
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
    Rest();
    Play(putDownSound.Get());
}

void ItemDraggable::Follow(Vec2 point)
{
    const Vec2 feet = point + grip;
    const Rect view = Camera::Main()->View();
    GetTransform().SetPosition({std::clamp(feet.x, view.min.x, view.max.x),
                                std::clamp(feet.y, view.min.y, view.max.y - kLeast), GetTransform().Position().z});
}

/// Whatever stands lower stands nearer.
void ItemDraggable::Rest()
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

void ItemDraggable::Play(SoundClip* clip)
{
    if (auto* source = Get<SoundSource>()) {
        source->SetClip(clip);
        source->Play();
    }
}

} // namespace VidorudIvode
