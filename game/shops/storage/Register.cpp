#include "game/shops/storage/Register.h"

#include "engine/scene/Types.h"
#include "game/shops/storage/StorageClosetController.h"
#include "game/shops/storage/StoragePageIndicator.h"

void VidorudIvode::RegisterStorage(engine::Types& types)
{
    types.Add<StorageClosetController>().SetOrder(-1); // shows its saved page before others fill it
    types.Add<StoragePageIndicator>();
}
