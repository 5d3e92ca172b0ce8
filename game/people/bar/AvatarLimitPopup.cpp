/*
 * Switches a popup and its fade image on and off together, and closes both from the close button.
 */
#include "game/people/bar/AvatarLimitPopup.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "game/widgets/panels/SimplePanels.h"

namespace VidorudIvode {

void AvatarLimitPopup::Fields(engine::FieldVisitor& f)
{
    SimpleScaleIn::Fields(f);
    f("btnClose", btnClose);
    f("fade", fade);
    f.Method("ClosePopup", this, &AvatarLimitPopup::ClosePopup);
}

void AvatarLimitPopup::Created() { btnClose->OnClick.Add(this, &AvatarLimitPopup::ClosePopup); }

// The fade has an object of its own, so it is switched explicitly with the popup's.
void AvatarLimitPopup::Show(bool shown)
{
    GetObject().SetActive(shown);
    fade->GetObject().SetActive(shown);
}

} // namespace VidorudIvode
