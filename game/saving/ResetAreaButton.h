#pragma once

#include "game/widgets/SpriteButton.h"

namespace VidorudIvode {

/// Puts one place back as it was at first.
class ResetAreaButton final : public SpriteButton {};

} // namespace VidorudIvode
