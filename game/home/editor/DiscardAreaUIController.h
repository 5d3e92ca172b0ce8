#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode::HomeCustomization {

/// Animates the trash bin. It rests at the origin of its parent.
class DiscardAreaUIController final : public engine::Component {
public:
    /// Towards an item that comes near, and back.
    void SlideOut(bool out);

    /// Opens and tilts it; closes and straightens it.
    void ApplyFullIconRotation() { SetOpen(true); }
    void ResetIconRotation() { SetOpen(false); }

    void ShowDiscardAreaButtonImageWithAnimation();
    void HideDiscardAreaButtonImageWithAnimation(); // off the left edge of the screen

    void Fields(engine::FieldVisitor& f) override;

private:
    static constexpr float DISCARD_ICON_ROTATION_DURATION = 0.5f;
    static constexpr float DISCARD_ICON_MOVE_DURATION = 0.3f;
    static constexpr float DISCARD_ICON_FULL_ROTATION_DEGREES = 45;
    static constexpr float TRASHBIN_SCALE_COEF = 1.1f;
    static constexpr float TRASHBIN_MOVE_X_OFFSET = 50;

    void SetOpen(bool open);

    engine::Ref<engine::Object> closedTrashBinIcon;
    engine::Ref<engine::Object> openedTrashBinIcon;

    int moveTweenId = -1;
    int scaleTweenId = -1;
    int rotationTweenID = -1;
};

} // namespace VidorudIvode::HomeCustomization
