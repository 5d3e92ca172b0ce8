/*
 * Translates old template names through a table loaded as an asset, in a single lookup: a name
 * that changed twice needs its own entry leading straight to the current one.
 */
#include "game/saving/shipped/RenamedItemsDictionary.h"

#include "engine/assets/Assets.h"
#include "engine/reflection/Fields.h"

namespace VidorudIvode {

namespace {

constexpr std::string_view PATH_RENAMED_ITEMS_DICTIONARY = "Scriptable Objects/RenamedItemsDictionary";

} // namespace

void RenamedItemsDictionary::Fields(engine::FieldVisitor& f) { f("renamedItems", renamedItems); }

std::optional<std::string> RenamedItemsDictionary::GetNewPrefabName(const std::string& oldName) const
{
    const std::string* newName = renamedItems.Find(oldName);
    return newName ? std::optional(*newName) : std::nullopt;
}

std::optional<std::string> SavingSystemManager::TryGetUpdatedPrefabName(const std::string& prefabName)
{
    // A missing asset or one of another type gives null, which callers see as a name without a
    // replacement.
    const auto* table = dynamic_cast<RenamedItemsDictionary*>(engine::Assets::Load(PATH_RENAMED_ITEMS_DICTIONARY));
    return table ? table->GetNewPrefabName(prefabName) : std::nullopt;
}

} // namespace VidorudIvode
