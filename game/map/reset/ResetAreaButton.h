#pragma once

#include "game/widgets/buttons/SpriteButton.h"

namespace VidorudIvode {

class MainMapLocation;

/// Shown at a building on the town map while reset mode is on. Resets all rooms of that location to their shipped
/// state.
class ResetAreaButton final : public SpriteButton {
public:
    static constexpr float SCALE_IN_DURATION = 0.5f;

    void PointerClick(const engine::PointerEvent& event) override;
    void PointerDown(const engine::PointerEvent& event) override;
    void PointerUp(const engine::PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void SwitchedOn() override;

private:
    void OnToggleResetDataUI(bool on);
    void StartResetArea();
    void ResetArea();
    void Shrink();

    engine::Ref<MainMapLocation> mainMapLocation;
    engine::Vec3 fullScale{1, 1, 1};
};

} // namespace VidorudIvode
