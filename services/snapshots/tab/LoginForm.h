#pragma once

#include "engine/scene/Component.h"
#include "services/snapshots/GameSnapshotController.h"

#include <optional>
#include <string>

namespace Kivorra::Utils::Debug {

/// Logs in to the snapshot service. Its panel draws it while its object is active.
class LoginForm final : public engine::Component {
public:
    using Message = SavedDataManager::GameSnapshotController::Message;

    void Show(const std::optional<Message>& message = {});
    void Submit();
    const Message& InfoMessage() const { return infoMessage; }

    engine::Event<> LoggedInEvent;
    // The inputs; not among the fields, which the remote can read.
    std::string username;
    std::string password;

    void Draw();
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void OnNotAuthenticated(const Message& message) { Show(message); }
    void OnAnswer(const std::optional<SavedDataManager::Data::LoginResponse>& response);
    void ClearInputs();

    Message infoMessage;
};

} // namespace Kivorra::Utils::Debug
