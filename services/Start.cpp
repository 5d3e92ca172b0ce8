#include "services/Start.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "services/servertime/ServerTime.h"

void StartServices()
{
    Kivorra::ServerTimePackage::ServerTime::Init();
    if (const auto* root = engine::Assets::Find<engine::Template>("Kivorra"))
        engine::Copy(root->Root()).SetName(root->Root().Name());
}
