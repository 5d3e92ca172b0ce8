#include "game/Start.h"

#include "game/core/DataHandler.h"
#include "game/core/ServerTimeWrapper.h"

using namespace VidorudIvode;

void StartGame()
{
    ServerTimeWrapper::Init();
    engine::NewObject("DataHandler").Add<DataHandler>();
}
