/*
 * Shows the hint while no item has been placed in the home, and otherwise hides it with an
 * animation.
 */
#include "game/hints/StyleYourHouseHint.h"

#include "engine/reflection/Fields.h"
#include "game/home/HomeAreaManager.h"

namespace VidorudIvode {

void StyleYourHouseHint::Fields(engine::FieldVisitor& f)
{
    BouncingHint::Fields(f);
    f("tagRenderer", graphic);
}

void StyleYourHouseHint::SwitchedOn()
{
    // Keeps the hint unseen until the check below has decided.
    SetAlpha(0);
    UpdateVisibility();
}

void StyleYourHouseHint::Show()
{
    SetShowConditions();
    // Undoes the switching off that follows the hide animation.
    graphic->GetObject().SetActive(true);
    BouncingHint::Show();
}

void StyleYourHouseHint::UpdateVisibility()
{
    if (HomeCustomization::HomeAreaManager::HasPlacedAnyItems())
        HideWithAnimation([this] { graphic->GetObject().SetActive(false); }); // it would still take touches
    else
        Show();
}

} // namespace VidorudIvode
