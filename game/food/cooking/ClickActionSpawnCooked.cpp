/*
 * Gives food its configured cook state as it is spawned, by listening to the spawn event of the
 * base class.
 */
#include "game/food/cooking/ClickActionSpawnCooked.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"

namespace VidorudIvode {

void ClickActionSpawnCooked::Fields(engine::FieldVisitor& f)
{
    ClickActionSpawn::Fields(f);
    f("cookState", cookState);
}

void ClickActionSpawnCooked::Created()
{
    ClickActionSpawn::Created();
    OnItemSpawnAction.Add(this, &ClickActionSpawnCooked::OnItemSpawned);
}

void ClickActionSpawnCooked::OnItemSpawned(ItemDraggable& item)
{
    // Spawned items without an ActionCook are left as they are.
    if (auto* cook = item.GetActionOfType<ActionCook>())
        cook->SetCookState(cookState);
}

} // namespace VidorudIvode
