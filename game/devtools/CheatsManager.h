#pragma once

#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// The developers' panel over the game.
class CheatsManager final : public MonoSingleton<CheatsManager> {
public:
    static bool IsCheatManagerActive() { return Instance() && Instance()->GetObject().IsActive(); }
};

} // namespace VidorudIvode
