#pragma once

#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {
class SoundClip;
}

namespace VidorudIvode {

/// A thing that a finger can take: it follows the finger, in front of everything, and stays where
/// it is let go. A tap makes it hop.
class ItemDraggable final : public engine::Component, public engine::PointerTarget, public engine::DragTarget {
public:
    bool IsDragging() const { return finger != kNoFinger; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void SwitchedOff() override;

    void PointerClick(const engine::PointerEvent& event) override;
    void DragBegin(const engine::PointerEvent& event) override;
    void Drag(const engine::PointerEvent& event) override;
    void DragEnd(const engine::PointerEvent& event) override;

private:
    static constexpr int kNoFinger = -1;

    void Follow(engine::Vec2 point);
    void Rest();
    void SetOrder(int order);
    void Play(engine::SoundClip* clip);

    engine::Ref<engine::SoundClip> pickUpSound;
    engine::Ref<engine::SoundClip> putDownSound;

    int finger = kNoFinger; // that carries it
    engine::Vec2 grip;      // from the finger to the thing's feet
};

} // namespace VidorudIvode
