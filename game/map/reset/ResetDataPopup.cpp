/*
 * Holds one action until the player confirms or closes. ActivatePopup stores it and shows the
 * popup, Confirm runs it, and ClosePopup discards it, so a closed popup keeps no action.
 */
#include "game/map/reset/ResetDataPopup.h"

#include "engine/reflection/Fields.h"

#include <utility>

namespace VidorudIvode {

void ResetDataPopup::Fields(engine::FieldVisitor& f)
{
    SimpleScaleIn::Fields(f);
    f("btnClose", btnClose);
    f("btnReset", btnReset);
    f("place", place);
}

void ResetDataPopup::Created()
{
    btnClose->OnClick.Add(this, &ResetDataPopup::ClosePopup);
    btnReset->OnClick.Add(this, &ResetDataPopup::Confirm);
}

void ResetDataPopup::ActivatePopup(engine::Delegate<> action)
{
    confirmAction = std::move(action);
    GetObject().SetActive(true);
}

void ResetDataPopup::ShowPlace(engine::Sprite* picture)
{
    if (place && picture)
        place->SetSprite(picture);
}

void ResetDataPopup::Confirm()
{
    // Moved out before the call, so an action that itself closes the popup does not clear the
    // delegate being run.
    std::exchange(confirmAction, {})(); // runs at most once
    ClosePopup();
}

void ResetDataPopup::ClosePopup()
{
    confirmAction = {};
    GetObject().SetActive(false);
}

} // namespace VidorudIvode
