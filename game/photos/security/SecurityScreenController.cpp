/*
 * Turns a security screen on and off and keeps it registered for photos only while it is on. A
 * press on the button runs its effect and raises an event, which the screen answers by asking the
 * state changer for state 1. The changer's own event then drives the visual and the registration
 * with PhotoManager, so other causes of a state change take the same path.
 */
#include "game/photos/security/SecurityScreenController.h"

#include "engine/reflection/Fields.h"
#include "game/effects/PressEffect.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/photos/PhotoManager.h"

namespace VidorudIvode {

void SecurityButtonController::Fields(engine::FieldVisitor& f)
{
    f("clickHandler", clickHandler);
    f("pressEffect", pressEffect);
    f("OnSecurityButtonPressAction", OnSecurityButtonPressAction);
}

void SecurityButtonController::Created() { clickHandler->OnClick.Add(this, &SecurityButtonController::OnClick); }

void SecurityButtonController::OnClick()
{
    pressEffect->PlayPressedVisual();
    OnSecurityButtonPressAction();
}

void SecurityScreenController::Fields(engine::FieldVisitor& f)
{
    f("visualGO", visualGO);
    f("screenRenderer", screenRenderer);
    f("pictureFileName", pictureFileName);
    f("stateChanger", stateChanger);
    f("securityButtonController", securityButtonController);
}

void SecurityScreenController::Created()
{
    stateChanger->OnClickStateChanged.Add(this, &SecurityScreenController::OnStateChanged);
    securityButtonController->OnSecurityButtonPressAction.Add(this, &SecurityScreenController::OnButtonPressed);
}

std::string SecurityScreenController::GetPhotoName() const { return pictureFileName->FileName; }

void SecurityScreenController::ChangeSprite(std::shared_ptr<engine::Sprite> sprite)
{
    // The renderer gets a bare pointer, so the screen must hold the sprite. Switching the renderer
    // first keeps the old sprite alive until it is no longer shown.
    screenRenderer->SetSprite(sprite.get());
    photo = std::move(sprite);
}

void SecurityScreenController::OnButtonPressed()
{
    // The button cannot turn the screen off: in a state other than 0 a press changes nothing here.
    if (stateChanger->CurrentState() == 0)
        stateChanger->SetClickState(1, true);
}

void SecurityScreenController::OnStateChanged(int state, bool /*playerClicked*/)
{
    const bool isOn = state != 0;
    visualGO->SetActive(isOn);
    PhotoManager* photos = PhotoManager::Instance();
    // Without a manager showsPhoto stays unchanged, so a later replay of the same state can still
    // register the screen.
    if (!photos || isOn == showsPhoto) // the changer replays its state at start and after loading
        return;
    showsPhoto = isOn;
    if (isOn) {
        photos->AddPhotoAndInitializeHolder(*this);
    } else {
        // This drops the screen's own share of the sprite as well as the picture.
        ChangeSprite(nullptr);
        photos->RemovePhotoHolder(GetPhotoName(), this);
    }
}

} // namespace VidorudIvode
