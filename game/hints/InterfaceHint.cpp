/*
 * Shows a marker when it is not blocked and is either forced or due, provided it wins the slot of
 * its type.
 */
#include "game/hints/InterfaceHint.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void InterfaceHint::Fields(engine::FieldVisitor& f)
{
    BouncingHint::Fields(f);
    f("hintImage", graphic);
}

void InterfaceHint::SwitchedOn()
{
    // The qualified call bypasses the override below, which returns early for a hint that is not
    // visible.
    BouncingHint::Hide();
    if (graphic)
        graphic->GetObject().SetActive(false);
}

void InterfaceHint::Update()
{
    // Polls only to hide; the end of a block is not noticed here.
    if (IsVisible() && IsBlocked())
        UpdateVisibility();
}

void InterfaceHint::UpdateVisibility()
{
    if (!IsBlocked() && (ShouldForceShow() || IsDue()))
        Show();
    else
        Hide();
}

void InterfaceHint::Show()
{
    if (IsVisible() || !IsOn() || !graphic || !CanShow())
        return;
    RegisterHint();
    SetShowConditions();
    graphic->GetObject().SetActive(true);
    BouncingHint::Show();
}

void InterfaceHint::Hide()
{
    // Update asks again on each frame while blocked, which would otherwise restart the fade.
    if (!IsVisible() || IsFadingOut())
        return;
    // The slot is freed before the fade ends, so another hint can take it at once.
    UnregisterHint();
    HideWithAnimation([this] {
        graphic->GetObject().SetActive(false);
        OnHidden();
    });
}

} // namespace VidorudIvode
