#pragma once

#include "engine/core/Event.h"
#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// Keeps a scene as the player leaves it. One lives in each scene.
class SavableItemsManager final : public MonoSingleton<SavableItemsManager> {
public:
    void TrySaveData(bool validatePositions, bool invokePreSaveAction);
    /// Before the scene that is being left is saved.
    static engine::Event<>& PreSaveAction();
};

} // namespace VidorudIvode
