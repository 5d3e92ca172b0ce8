/*
 * Shows the snapshots of one storage type, with buttons to save, refresh, reset and sort. Requests
 * go to GameSnapshotController: CreateSnapshotEntries asks for the list, and OnSnapshotsListed
 * rebuilds the rows from the answer in the chosen order. Messages and deletions come back as
 * controller events, heard while the panel is switched on. An online panel also has a login form,
 * whose success triggers a listing.
 */
#include "services/snapshots/tab/ContentSavedData.h"

#include "engine/reflection/Fields.h"
#include "services/base/TextUtils.h"
#include "services/devtools/console/ConfirmationDialogPopup.h"
#include "services/devtools/console/Widgets.h"
#include "services/snapshots/tab/CreateSnapshotPopup.h"
#include "services/snapshots/tab/LoginForm.h"

#include <imgui/imgui.h>

#include <algorithm>

using namespace Kivorra::SavedDataManager;

namespace Kivorra::Utils::Debug {

namespace {
constexpr float kUploadWait = 1; // seconds; a slower upload shows with the next refresh
}

void ContentSavedData::Fields(engine::FieldVisitor& f)
{
    f("storage_type", storageType);
    f("popup", popup);
    f("create_snapshot_popup", createSnapshotPopup);
    f("login_screen", loginScreen);
    f.Shown("info_text", infoText.text);
    f.Method("OnResetClicked", this, &ContentSavedData::OnResetClicked);
    f.Method("OnRefreshEntriesClicked", this, &ContentSavedData::OnRefreshEntriesClicked);
}

void ContentSavedData::Created()
{
    createSnapshotPopup->ConfirmedEvent.Add(this, &ContentSavedData::OnSaveSnapshot);
    // A local panel stops here, so its login form may be unset; Draw checks for that.
    if (!IsOnline())
        return;
    loginScreen->Show();
    loginScreen->LoggedInEvent.Add(this, &ContentSavedData::CreateSnapshotEntries);
    GameSnapshotController::FailedCommunicatingWithServerEvent().Add(
        this, [this] { ShowMessage({"Failed communicating with server.", Message::Type::Error}); });
}

void ContentSavedData::SwitchedOn()
{
    GameSnapshotController::MessageEvent().Add(this, &ContentSavedData::ShowMessage);
    GameSnapshotController::OnSnapshotDeletedEvent().Add(this, &ContentSavedData::OnSnapshotDeleted);
    // An online panel without a session waits for LoggedInEvent, which leads to the same listing.
    if (!IsOnline() || GameSnapshotController::HasSessionToken())
        CreateSnapshotEntries();
}

void ContentSavedData::SwitchedOff()
{
    entries.clear();
    // Undoes what SwitchedOn added, so that switching on again does not add the handlers twice.
    GameSnapshotController::MessageEvent().Remove(this, &ContentSavedData::ShowMessage);
    GameSnapshotController::OnSnapshotDeletedEvent().Remove(this, &ContentSavedData::OnSnapshotDeleted);
}

void ContentSavedData::OnResetClicked()
{
    // Cleared before the call, so that a message sent during it is not wiped.
    infoText = {};
    GameSnapshotController::ResetSavedData();
}

void ContentSavedData::OnRefreshEntriesClicked()
{
    infoText = {};
    CreateSnapshotEntries();
}

void ContentSavedData::OnSaveSnapshot(const std::string& name)
{
    infoText = {};
    // The popup lets no blank name through, so something is left after trimming.
    GameSnapshotController::CreateSnapshot(std::string(TextUtils::Trim(name)), storageType);
    if (IsOnline())
        StartRoutine(CreateSnapshotEntriesAfterUpload());
    else
        CreateSnapshotEntries();
}

engine::Routine ContentSavedData::CreateSnapshotEntriesAfterUpload()
{
    co_await engine::RealSeconds(kUploadWait);
    CreateSnapshotEntries();
}

void ContentSavedData::OnSnapshotDeleted(const GameSnapshot& snapshot)
{
    // The snapshot belongs to another panel's list, so this one has nothing to update.
    if (snapshot.storageType != storageType)
        return;
    ShowMessage({"Deleted '" + snapshot.name + "' snapshot", Message::Type::Success});
    CreateSnapshotEntries();
}

void ContentSavedData::CreateSnapshotEntries()
{
    GameSnapshotController::GetSnapshots(storageType, engine::Delegate(this, &ContentSavedData::OnSnapshotsListed));
}

void ContentSavedData::OnSnapshotsListed(const std::vector<GameSnapshot>& snapshots)
{
    entries.clear();
    for (const GameSnapshot& snapshot : snapshots)
        entries.emplace_back(snapshot, popup);
    // New rows arrive in the controller's order, so the last chosen order is applied again.
    SortBy(sortParameter, sortOrder);
}

void ContentSavedData::SortBy(SortByParameter parameter, SortByOrder order)
{
    sortParameter = parameter;
    sortOrder = order;
    // Names compare without case: b, A, c become A, b, c, and reversed c, b, A. Rows with equal
    // keys keep their order when ascending and swap it when descending.
    if (parameter == SortByParameter::Name)
        std::ranges::stable_sort(entries, {}, [](const auto& e) { return TextUtils::ToLower(e.GetSnapshot().name); });
    else
        std::ranges::stable_sort(entries, {}, [](const auto& e) { return e.GetSnapshot().creationDate; });
    if (order == SortByOrder::DSC)
        std::ranges::reverse(entries);
}

void ContentSavedData::Draw()
{
    Widgets::Label(engine::NameOf(storageType), Widgets::kGrey);
    DrawControls();
    Widgets::Label(infoText.text, infoText.GetTextColor());
    if (loginScreen && loginScreen->IsOn())
        loginScreen->Draw();
    if (createSnapshotPopup->IsOn())
        createSnapshotPopup->Draw();
    ImGui::Separator();
    for (size_t i = 0; i < entries.size(); ++i) {
        // The rows' buttons share the labels Load and Delete, and ImGui tells them apart by the
        // index pushed here.
        ImGui::PushID(int(i));
        entries[i].Draw();
        ImGui::PopID();
    }
}

void ContentSavedData::DrawControls()
{
    if (ImGui::Button("Save"))
        createSnapshotPopup->GetObject().SetActive(true);
    if (Widgets::ButtonBeside("Refresh"))
        OnRefreshEntriesClicked();
    ImGui::SameLine();
    if (Widgets::Button("Reset data", Widgets::kRed))
        OnResetClicked();

    static const std::string kParameters[] = {"Name", "Date"}, kOrders[] = {"ASC", "DSC"};
    // The enum values serve as indexes into the two name lists, so both must keep the same order.
    size_t parameter = size_t(sortParameter), order = size_t(sortOrder);
    bool isChanged = Widgets::DropDown("##parameter", kParameters, parameter);
    ImGui::SameLine();
    // The |= still draws the second list after a change in the first; a || would skip it for that
    // frame.
    isChanged |= Widgets::DropDown("##order", kOrders, order);
    if (isChanged)
        SortBy(SortByParameter(parameter), SortByOrder(order));
}

} // namespace Kivorra::Utils::Debug
