/*
 * Ties a map marker to the intro state: it shows in IntroState::Map and fades out in any other
 * state, or when there is no IntroManager.
 */
#include "game/hints/AlwaysShowMapHint.h"

#include "engine/reflection/Fields.h"
#include "game/map/IntroManager.h"

namespace VidorudIvode {

void AlwaysShowMapHint::Fields(engine::FieldVisitor& f)
{
    BouncingHint::Fields(f);
    f("hintRenderer", graphic);
}

void AlwaysShowMapHint::Started()
{
    BouncingHint::Started();
    SetAlpha(0);
    if (IntroManager* intro = IntroManager::Instance())
        intro->OnIntroStateChanged.Add(this, [this](IntroState) { UpdateVisibility(); });
    // The event reports changes only, so the state already in force is applied by hand.
    UpdateVisibility();
}

void AlwaysShowMapHint::Hide()
{
    if (IsVisible())
        HideWithAnimation();
}

void AlwaysShowMapHint::UpdateVisibility()
{
    const IntroManager* intro = IntroManager::Instance();
    // A fading hint still counts as visible, so IsFadingOut is needed to bring it back in
    // mid-fade. One that is fully shown is left to bounce.
    if (!intro || intro->State() != IntroState::Map)
        Hide();
    else if (!IsVisible() || IsFadingOut())
        Show();
}

} // namespace VidorudIvode
