/*
 * Sets up the developer tools in two steps: Init creates the item overlay's manager and copies a
 * template into the scene if it is found, and a CheatsInitialization component, once created, adds
 * its tab to the console.
 */
#include "game/devtools/CheatsInitialization.h"

#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Template.h"
#include "game/devtools/items/ItemIDOverlayManager.h"
#include "services/devtools/DebugConsole.h"

namespace VidorudIvode {

namespace {

constexpr const char* CHEATS_INITIALIZATION_PATH = "InitOnLoad/CheatsInitialization";

engine::PerRun<bool> initialized;

} // namespace

void InitializationManager::Init()
{
    engine::NewObject("ItemIDOverlayManager").Add<ItemIDOverlayManager>();
    if (const auto* loader = engine::Assets::Find<engine::Template>(CHEATS_INITIALIZATION_PATH))
        engine::Copy(loader->Root());
}

void CheatsInitialization::Fields(engine::FieldVisitor& f) { f("cheatTab", cheatTab); }

void CheatsInitialization::Created()
{
    // The flag is set only after the tab is added, so without a console a later object can try
    // again, while a second tab is prevented.
    if (!*initialized && Kivorra::DebugConsole::Instance()) {
        Kivorra::DebugConsole::AddTab("Cheats", *cheatTab);
        *initialized = true;
    }
    engine::Destroy(GetObject());
}

} // namespace VidorudIvode
