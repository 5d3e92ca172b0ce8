/*
 * Starts clips on an item's own animation controller, either one fixed clip or one picked from a
 * list by index.
 */
#include "game/people/reactions/ItemMarkers.h"

#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"

namespace VidorudIvode {

void ActionPlayItemSpineAnimation::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("animController", animController);
    f("itemAnimation", itemAnimation);
}

void ActionPlayItemSpineAnimation::PlayItemAnimation() { animController->SetAnimation(itemAnimation, 0); }

void ActionPlaySpineAnimationFromEvent::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("animController", animController);
    f("animations", animations);
}

void ActionPlaySpineAnimationFromEvent::PlayCustomAnimation(size_t index)
{
    // The test also keeps the modulo from dividing by zero. With 3 clips, index 4 plays clip 1.
    if (!animations.empty())
        animController->SetAnimation(animations[index % animations.size()], 0);
}

} // namespace VidorudIvode
