#include "game/saving/SavableItemsManager.h"

namespace VidorudIvode {

namespace {

engine::PerRun<engine::Event<>> preSaveAction;

} // namespace

engine::Event<>& SavableItemsManager::PreSaveAction() { return *preSaveAction; }

void SavableItemsManager::TrySaveData(bool /*validatePositions*/, bool invokePreSaveAction)
{
    if (invokePreSaveAction)
        PreSaveAction()();
}

} // namespace VidorudIvode
