/*
 * Sends the typed user name and password to GameSnapshotController and shows the outcome. Submit
 * starts the request, and OnAnswer turns the response into a message; a success also raises
 * LoggedInEvent and hides the form shortly after. Switching the form on or off empties the inputs
 * and the message.
 */
#include "services/snapshots/tab/LoginForm.h"

#include "engine/reflection/Fields.h"
#include "services/base/KivoLogger.h"
#include "services/base/TextUtils.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

using namespace Kivorra::SavedDataManager;

namespace Kivorra::Utils::Debug {

namespace {

using enum LoginForm::Message::Type;

constexpr float kHideDelay = 0.5f;

/// Not the form's own routine, which would end if the tab were hidden meanwhile.
engine::Routine HideSoon(engine::Ref<engine::Object> form)
{
    co_await engine::RealSeconds(kHideDelay);
    // The form may be gone after the wait.
    if (form)
        form->SetActive(false);
}

} // namespace

void LoginForm::Fields(engine::FieldVisitor& f)
{
    f("LoggedInEvent", LoggedInEvent);
    f.Shown("info_message", infoMessage.text);
}

void LoginForm::SwitchedOn()
{
    GameSnapshotController::NotAuthenticatedActionEvent().Add(this, &LoginForm::OnNotAuthenticated);
    ClearInputs();
    infoMessage = {};
}

void LoginForm::SwitchedOff()
{
    GameSnapshotController::NotAuthenticatedActionEvent().Remove(this, &LoginForm::OnNotAuthenticated);
    ClearInputs();
    infoMessage = {};
}

void LoginForm::ClearInputs()
{
    username.clear();
    password.clear();
}

void LoginForm::Show(const std::optional<Message>& message)
{
    // Activating runs SwitchedOn, which clears infoMessage, so the message has to be set
    // afterwards.
    GetObject().SetActive(true);
    if (message)
        infoMessage = *message;
}

void LoginForm::Submit()
{
    // Trimming serves this check alone; the inputs are sent as typed.
    if (TextUtils::Trim(username).empty() || TextUtils::Trim(password).empty()) {
        infoMessage = {"Username/password cannot be empty.", Error};
        return;
    }
    // Set before the call, as the answer overwrites it.
    infoMessage = {"Authenticating...", Info};
    GameSnapshotController::Authenticate(username, password, engine::Delegate(this, &LoginForm::OnAnswer));
}

void LoginForm::OnAnswer(const std::optional<Data::LoginResponse>& response)
{
    if (!response) {
        infoMessage = {"Failed communicating with server.", Error};
    } else if (response->status == Data::STATUS_SUCCESS) {
        infoMessage = {"Authenticated successfully.", Success};
        LoggedInEvent();
        // The delay keeps the success message visible for half a second.
        engine::StartRoutine(HideSoon(GetObject()));
    } else if (response->status == Data::STATUS_FAILED) {
        infoMessage = {"Authentication failed.", Error};
        // Both inputs must be typed again, whereas after a communication error they stay for
        // another try.
        ClearInputs();
    } else {
        infoMessage = {"Unhandled response from server.", Error};
        Logging::KivoLogger::LogWarning("Unhandled login response with status: " + response->status);
    }
}

void LoginForm::Draw()
{
    Widgets::LineField("##username", username, "Username", false);
    // Enter submits from the password field; in the name field its result is ignored.
    const bool isEntered = Widgets::LineField("##password", password, "Password", true);
    if (ImGui::Button("Log in") || isEntered)
        Submit();
    Widgets::Label(infoMessage.text, infoMessage.GetTextColor());
}

} // namespace Kivorra::Utils::Debug
