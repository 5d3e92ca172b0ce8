/*
 * Exposes opening and closing of a panel by name, and plays a growing animation on switch-on.
 */
#include "game/widgets/panels/SimplePanels.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"

namespace VidorudIvode {

void PopUpPanel::Fields(engine::FieldVisitor& f)
{
    f.Method("OpenPanel", this, &PopUpPanel::OpenPanel);
    f.Method("ClosePanel", this, &PopUpPanel::ClosePanel);
}

void SimpleScaleIn::Fields(engine::FieldVisitor& f)
{
    f("duration", duration);
    f("easeType", easeType);
}

void SimpleScaleIn::SwitchedOn()
{
    // Without this reset a second switch-on would animate from full size to full size.
    GetTransform().SetLocalScale({0, 0, 0});
    engine::Tween::Scale(*this, {1, 1, 1}, duration).Ease(easeType);
}

} // namespace VidorudIvode
