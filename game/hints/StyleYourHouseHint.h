#pragma once

#include "game/hints/BouncingHint.h"

namespace VidorudIvode {

/// Points at the decorate button until a piece of furniture has been placed. It checks whenever it is switched on.
class StyleYourHouseHint final : public BouncingHint {
public:
    StyleYourHouseHint() : BouncingHint({.appearOffset = {0, -50}, .bounceOffset = {0, -10}, .hideOffset = {0, 50}}) {}

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;

private:
    void Show() override;
    void UpdateVisibility() override;
};

} // namespace VidorudIvode
