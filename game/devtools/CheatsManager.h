#pragma once

#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// The developers' panel over the game.
// TODO(cheats): the panel and its cheats are missing
class CheatsManager final : public MonoSingleton<CheatsManager> {
public:
    static bool IsCheatManagerActive() { return Instance() && Instance()->GetObject().IsActive(); }
};

} // namespace VidorudIvode
