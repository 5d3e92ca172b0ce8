/*
 * Keeps a single button alive from scene to scene; each click toggles the interface of the scene
 * manager that exists at that moment.
 */
#include "game/devtools/cheats/CheatToggleUIInvisibleButton.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Control.h"
#include "game/widgets/panels/SceneUIManager.h"

namespace VidorudIvode {

void CheatToggleUIInvisibleButton::Fields(engine::FieldVisitor& f) { f("toggleButton", toggleButton); }

void CheatToggleUIInvisibleButton::Created()
{
    GetObject().SetParent(nullptr);
    MonoSingleton::Created();
    // Only the registered instance is kept; a second copy is not carried over.
    if (Instance() == this)
        engine::Scenes::Keep(GetObject());
}

void CheatToggleUIInvisibleButton::Started()
{
    toggleButton->OnClick.Add(this, [] {
        if (auto* interface = SceneUIManager::Instance())
            interface->ToggleUI();
    });
}

void CheatToggleUIInvisibleButton::Destroyed()
{
    // ToggleUI flips the state, so it is called only while the interface is hidden; otherwise it
    // would hide it. The check on Instance comes before the base class's own clean-up.
    if (auto* interface = SceneUIManager::Instance(); Instance() == this && interface && !interface->IsUIVisible())
        interface->ToggleUI();
    MonoSingleton::Destroyed();
}

} // namespace VidorudIvode
