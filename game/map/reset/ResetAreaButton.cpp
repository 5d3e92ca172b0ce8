/*
 * Resets the rooms of one building from a button that appears on it in reset mode. The
 * controller's toggle event activates the button, and a click asks the controller for a
 * confirmation popup. If the player confirms, StartResetArea brings in the loading screen,
 * ResetArea clears the records of the rooms, and the button shrinks away. While the button is
 * shown the building itself is disabled, so each way out of that state has to enable it again.
 */
#include "game/map/reset/ResetAreaButton.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/RecordFiles.h"
#include "game/map/MainMapLocation.h"
#include "game/map/reset/ResetDataController.h"
#include "game/saving/RevertibleData.h"
#include "game/saving/shipped/AreaReset.h"
#include "game/scenes/LoadingScreenController.h"

using engine::Tween;

namespace VidorudIvode {

namespace {

// Having no controller also counts as asking, so presses are then ignored.
bool IsAsking()
{
    const ResetDataController* reset = ResetDataController::Instance();
    return !reset || reset->IsPopupActive();
}

} // namespace

void ResetAreaButton::Fields(engine::FieldVisitor& f)
{
    SpriteButton::Fields(f);
    f("mainMapLocation", mainMapLocation);
}

void ResetAreaButton::Validate()
{
    SpriteButton::Validate();
    if (!mainMapLocation)
        mainMapLocation = GetInParents<MainMapLocation>();
}

void ResetAreaButton::Created()
{
    SpriteButton::Created();
    // Must be read before SwitchedOn sets the scale to zero, since it is the target of the grow
    // animation.
    fullScale = GetTransform().LocalScale();
    // Subscribed before hiding: this event is what shows the button again.
    ResetDataController::OnToggleResetDataUI().Add(this, &ResetAreaButton::OnToggleResetDataUI);
    GetObject().SetActive(false);
}

void ResetAreaButton::SwitchedOn()
{
    // Stops a shrink that is still running, whose completion would hide the button again.
    Tween::CancelAll(GetObject());
    GetTransform().SetLocalScale({0, 0, 1});
    Tween::Scale(*this, fullScale, SCALE_IN_DURATION).Ease(engine::Ease::OutBack);
    mainMapLocation->SetEnabled(false); // a tap on the house does not open it
}

void ResetAreaButton::OnToggleResetDataUI(bool on)
{
    if (on)
        return GetObject().SetActive(true);
    mainMapLocation->SetEnabled(true);
    Shrink();
}

void ResetAreaButton::Shrink()
{
    Tween::CancelAll(GetObject());
    Tween::Scale(*this, {0, 0, 1}, SCALE_IN_DURATION).Ease(engine::Ease::InBack).OnComplete([this] {
        GetObject().SetActive(false);
    });
}

// Touches

void ResetAreaButton::PointerDown(const engine::PointerEvent& event)
{
    if (!IsAsking())
        SpriteButton::PointerDown(event);
}

void ResetAreaButton::PointerUp(const engine::PointerEvent& event)
{
    if (!IsAsking())
        SpriteButton::PointerUp(event);
}

void ResetAreaButton::PointerClick(const engine::PointerEvent& event)
{
    // The base click runs only if the popup opened, so a click while another popup is up has no
    // effect.
    if (CanClick(event) && ResetDataController::Instance()->OpenConfirmationPopup(
                               {this, &ResetAreaButton::StartResetArea}, mainMapLocation->Picture()))
        SpriteButton::PointerClick(event);
}

// The reset

void ResetAreaButton::StartResetArea()
{
    LoadingScreenController::Instance()->FadeInScreen(
        std::string(engine::NameOf(mainMapLocation->SceneName())), [this] { ResetArea(); },
        ResetDataController::CUSTOM_FADE_IN_DURATION);
}

void ResetAreaButton::ResetArea()
{
    {
        const SaveScene together; // a killed game finds all rooms reset, or none
        std::vector<std::string> rooms;
        // Each room's name is kept for DeleteAreas while its scene data is cleared.
        for (const SceneNames scene : mainMapLocation->Rooms())
            RevertibleData::ClearSceneData(rooms.emplace_back(engine::NameOf(scene)));
        AreaReset::DeleteAreas(rooms);
    }
    AreaReset::Report(std::string(engine::NameOf(mainMapLocation->SceneName())));
    mainMapLocation->SetEnabled(true);
    // Hides this button alone; reset mode stays on for the other buildings.
    LoadingScreenController::Instance()->FadeOutScreen([this] { Shrink(); },
                                                       ResetDataController::CUSTOM_FADE_OUT_DURATION);
}

} // namespace VidorudIvode
