/*
 * Keeps a touch relay's block flag in step with the contents of some containers. Created
 * subscribes to their placed and removed events, and each event leads back to UpdateBlock.
 */
#include "game/items/actions/ActionOnPlacedBlockClicks.h"

#include "engine/reflection/Fields.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

namespace VidorudIvode {

void ActionOnPlacedBlockClicks::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("clickPointerEvents", clickPointerEvents);
    f("itemsContainers", itemsContainers);
}

void ActionOnPlacedBlockClicks::Created()
{
    FlagAction::Created();
    for (const engine::Ref<ItemsContainer>& container : itemsContainers)
        if (container) {
            container->OnItemPlaced.Add(this, &ActionOnPlacedBlockClicks::OnContentChanged);
            container->OnItemRemoved.Add(this, &ActionOnPlacedBlockClicks::OnContentChanged);
        }
    // Sets the flag for the contents at creation, without waiting for an event.
    UpdateBlock();
}

void ActionOnPlacedBlockClicks::UpdateBlock()
{
    // Looks at all containers again, so emptying one does not lift the block while another is
    // filled.
    if (clickPointerEvents)
        clickPointerEvents->BlockPointerEvents = std::ranges::any_of(
            itemsContainers, [](const auto& container) { return container && container->HasItemsInside(); });
}

} // namespace VidorudIvode
