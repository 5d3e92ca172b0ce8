#include "game/people/body/FlipOnDragController.h"

#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"

namespace VidorudIvode {

void FlipOnDragController::Fields(engine::FieldVisitor& f)
{
    f("flipTargets", flipTargets);
    f("OnFlip", OnFlip);
    f.Getter("IsFlipped", this, &FlipOnDragController::IsFlipped);
}

void FlipOnDragController::SetOrientation(bool isDefault)
{
    if (isFlipped == !isDefault)
        return;
    isFlipped = !isDefault;
    for (const engine::Ref<engine::Object>& target : flipTargets)
        if (target)
            TransformExtensions::SetScaleX(target->GetTransform(), -target->GetTransform().LocalScale().x);
    OnFlip(isFlipped);
}

} // namespace VidorudIvode
