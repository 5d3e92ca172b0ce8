#pragma once

#include "game/hints/BouncingHint.h"

namespace VidorudIvode {

/// A permanent marker on the town map; only the title hides it.
class AlwaysShowMapHint final : public BouncingHint {
public:
    AlwaysShowMapHint() : BouncingHint(kMapTagMotion) {}

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void Hide() override;
    void UpdateVisibility() override;
};

} // namespace VidorudIvode
