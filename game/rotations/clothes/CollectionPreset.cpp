/*
 * Gathers the parts of a collection that a change works on, and blocks or frees its overlap
 * interactions. Parts can be listed by hand or found below the collection's object; FindParts has
 * to run before a change for lists that were left empty.
 */
#include "game/rotations/clothes/CollectionPreset.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/placement/OverlapInteraction.h"
#include "game/rotations/clothes/MannequinItemsChangeData.h"
#include "game/rotations/clothes/PlacementItemsChangeData.h"
#include "game/saving/SavableStaticContainer.h"

namespace VidorudIvode {

namespace {

template <class T>
void FillIfEmpty(std::vector<engine::Ref<T>>& list, const engine::Object& root)
{
    // One entry is enough to keep a list as it is, so a part added to the object later does not
    // join a filled list by itself.
    if (list.empty())
        for (T* part : root.GetAllInChildren<T>(true))
            list.emplace_back(part);
}

} // namespace

void CollectionPreset::Fields(engine::FieldVisitor& f)
{
    f("name", name);
    f("Prefab", Prefab);
    f("CollectionID", CollectionID);
    f("SaveContainers", SaveContainers);
    f("MannequinItemsData", MannequinItemsData);
    f("PlacementItemsData", PlacementItemsData);
    f("PrefabOverlaps", PrefabOverlaps);
}

void CollectionPreset::FindParts()
{
    if (!Prefab)
        return engine::LogError("The collection '{}' has no object", name);
    FillIfEmpty(SaveContainers, *Prefab);
    FillIfEmpty(MannequinItemsData, *Prefab);
    FillIfEmpty(PlacementItemsData, *Prefab);
    FillIfEmpty(PrefabOverlaps, *Prefab);
}

void CollectionPreset::BlockOverlaps(bool blocked) const
{
    // A null entry is reported and passed over, so that the rest are still switched.
    for (const engine::Ref<OverlapInteraction>& overlap : PrefabOverlaps)
        if (overlap)
            overlap->BlockInteraction = blocked;
        else
            engine::LogWarning("overlap is null in the last collection preset.");
}

} // namespace VidorudIvode
