/*
 * Plays one configured animation on the items in a placement's container when a tap comes in. A
 * missing placement, container or animation makes the tap do nothing.
 */
#include "game/people/animation/ClickActionPlayCharacterAnimation.h"

#include "engine/reflection/Fields.h"
#include "game/people/animation/AnimationController.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void ClickActionPlayCharacterAnimation::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("animationData", animationData);
    f("placementBase", placementBase);
}

void ClickActionPlayCharacterAnimation::ExecuteClickAction()
{
    ItemsContainer* container = placementBase ? placementBase->GetItemsContainer() : nullptr;
    if (!container || !animationData)
        return;
    // Items without an AnimationController are passed over. The toggle rests on tryStop and is
    // settled by each controller, as no on or off state is kept here.
    for (const ItemBase* item : container->GetAllItemsInside(false))
        if (auto* controller = item->Get<AnimationController>())
            controller->PlayAnimation(*animationData, {.tryStop = true});
}

} // namespace VidorudIvode
