/*
 * Flattens the catalogue's categories into one list of entries, checks the entries for missing
 * content, and finds an entry by item id. Entries drops empty slots, so its result can go straight
 * to IndexOfItemId, which dereferences each pointer. FindFaults walks the categories itself
 * instead, because it has to report those empty slots with their index. It handles the faults that
 * need the category and index, and leaves the rest to FindFault, which returns the first problem
 * it meets in an entry.
 */
#include "game/home/catalogue/DecorCategoriesSO.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/home/paint/ActionColorChange.h"
#include "game/home/paint/RoomSurfaceProperties.h"

using engine::Assets;
using engine::Ref;

namespace VidorudIvode::HomeCustomization {

namespace {

/// Empty when the entry is complete.
std::string FindFault(const DecorItemSO& entry)
{
    // The cast gives null both for a failed load and for an asset of another type, so the two end
    // in the same message.
    const auto* prefab = dynamic_cast<engine::Template*>(Assets::Load(entry.GetPrefabPath()));
    const auto* item = prefab ? prefab->Get<ItemDraggableBase>() : nullptr;
    if (!item)
        return fmt::format("there is no item template {}", entry.GetPrefabPath());
    if (const auto* furniture = prefab->Get<ItemHomeArea>(); furniture && !furniture->GetSavableStaticItem())
        return "its template needs a SavableStaticItem or SavableStaticContainer";
    if (entry.SurfaceProperties && !entry.SurfaceProperties->Palette)
        return "its look has no palette";

    const auto* colors = item->GetActionOfType<ActionColorChange>();
    // The palettes are compared by identity, not by their colours. An entry without palettes
    // passes if its template has no colour action, since both sides are then null. Draggable
    // entries skip this test.
    if (!entry.IsDraggable && (colors ? colors->GetCurrentPalette() : nullptr) != entry.GetColorPalette(0))
        return "its template does not use its first palette";
    // Pictures that are not icon parts are checked too.
    for (const AttachmentData& attachment : entry.AttachmentsData())
        if (!Assets::Exists(entry.GetIconPath(attachment)))
            return fmt::format("there is no picture {}", entry.GetIconPath(attachment));
    return entry.AttachmentsData().empty() ? "it has no icon" : "";
}

} // namespace

void DecorCategorySO::Fields(engine::FieldVisitor& f)
{
    f("Category", Category);
    f("DecorItems", DecorItems);
}

void DecorCategoriesSO::Fields(engine::FieldVisitor& f) { f("Categories", categories); }

std::vector<DecorItemSO*> DecorCategoriesSO::Entries() const
{
    std::vector<DecorItemSO*> entries;
    for (const Ref<DecorCategorySO>& category : categories) {
        if (!category)
            continue;
        // An index into the result is therefore not a slot number: with slots A, empty, B, entry B
        // gets index 1.
        for (const Ref<DecorItemSO>& entry : category->DecorItems)
            if (entry)
                entries.push_back(entry.Get());
            else
                engine::LogWarning("HomeArea // Items list {} has null value", category->Name());
    }
    return entries;
}

std::vector<std::string> DecorCategoriesSO::FindFaults() const
{
    std::vector<std::string> faults;
    // An empty category slot ends the inner loop at once and is not reported.
    for (const Ref<DecorCategorySO>& category : categories)
        for (size_t i = 0; category && i < category->DecorItems.size(); ++i) {
            const DecorItemSO* entry = category->DecorItems[i].Get();
            const std::string_view name = engine::NameOf(category->Category);
            // The order matters: the later branches dereference the entry, and FindFault accepts
            // missing SurfaceProperties, so the wall and floor case must be caught before it.
            if (!entry)
                faults.push_back(fmt::format("Null DecorItem found in category {} at index {}..", name, i));
            else if (entry->IsWallsOrFloorsItem() && !entry->SurfaceProperties)
                faults.push_back(fmt::format("Null DecorItemPrefab found in category {} at index {}..", name, i));
            else if (const std::string fault = FindFault(*entry); !fault.empty())
                faults.push_back(fmt::format("{}: {}", entry->Name(), fault));
        }
    return faults;
}

std::optional<size_t> IndexOfItemId(const std::vector<DecorItemSO*>& entries, std::string_view id)
{
    // An empty id is contained in any name, so without this test it would match the first entry.
    if (id.empty())
        return {};
    // The exact match is tried over the whole list first. With BigChair and Chair, the id Chair
    // gives 1, although BigChair contains it and comes earlier; the id Cha gives 0.
    auto found = std::ranges::find(entries, id, &DecorItemSO::PrefabName);
    if (found == entries.end())
        found = std::ranges::find_if(entries, [&](const DecorItemSO* e) { return e->PrefabName.find(id) != id.npos; });
    return found == entries.end() ? std::nullopt : std::optional(static_cast<size_t>(found - entries.begin()));
}

} // namespace VidorudIvode::HomeCustomization
