/*
 * Declares a pressable sprite whose click condition subclasses can replace through CanClick.
 * Created must run before the first press, because the press animation scales from the size stored
 * there.
 */
#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/names/AudioClipName.h"

namespace VidorudIvode {

/// A world-space button.
/// It grows while pressed, and ignores the click if the finger has moved too far.
class SpriteButton : public engine::Component, public engine::PointerTarget {
public:
    static constexpr float SCALE = 1.1f;
    static constexpr float DURATION = 0.2f;
    static constexpr float TOUCH_MOVED_THRESHOLD = 90; // pixels

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

    void PointerClick(const engine::PointerEvent& event) override;
    void PointerDown(const engine::PointerEvent& event) override;
    void PointerUp(const engine::PointerEvent& event) override;

    engine::Event<> OnClick;
    bool IsInteractable() const { return isInteractable; }
    void SetInteractable(bool on) { isInteractable = on; }
    engine::SpriteRenderer* GetSpriteRenderer() const { return spriteRenderer.Get(); }

protected:
    // An override replaces both checks, the interactable flag and the finger movement, so it must
    // repeat those that it still needs.
    virtual bool CanClick(const engine::PointerEvent& event) const;
    static bool IsTouchMoved(const engine::PointerEvent& event);

private:
    void ScaleTo(float factor);

    bool playScaleAnim = true;
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    SoundSystem::AudioClipName audioClipName = SoundSystem::AudioClipName::UI_MenuClick;
    bool isInteractable = true;
    // Local x and y scale on creation; pressing and releasing both aim at multiples of it.
    engine::Vec2 originalScale;
};

} // namespace VidorudIvode
