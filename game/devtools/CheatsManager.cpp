#include "game/devtools/CheatsManager.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "game/core/log/Log.h"

namespace VidorudIvode {

void CheatsManager::Cheat::Fields(engine::FieldVisitor& f)
{
    f("cheat", cheat);
    f("sceneName", sceneName);
}

void CheatsManager::Fields(engine::FieldVisitor& f) { f("cheats", cheats); }

void CheatsManager::Created()
{
    MonoSingleton::Created();
    // The tab stays open when one of its buttons changes the scene.
    engine::Scenes::OnLoaded().Add(this, [this](engine::Scene&) { ShowCheatsOfScene(); });
}

/// Without effect in the game, which has loaded the saved areas by now.
void CheatsManager::Started() { Log::Initialize({}, LogArea::Default, false); }

void CheatsManager::ShowCheatsOfScene()
{
    for (const Cheat& entry : cheats)
        entry.cheat->SetActive(engine::Scenes::Active().Name() == engine::NameOf(entry.sceneName));
}

} // namespace VidorudIvode
