/*
 * Keeps the state of one snapshot panel: its rows, its last message and its sort order. The click
 * methods are what the drawn buttons call, and being public they also work without drawing. A new
 * listing replaces the rows but leaves the message and the sort order alone.
 */
#pragma once

#include "services/devtools/console/ConsoleTab.h"
#include "services/snapshots/GameSnapshotController.h"
#include "services/snapshots/tab/SavedDataSnapshotEntry.h"

#include <string>
#include <vector>

namespace Kivorra::Utils::Debug {

class CreateSnapshotPopup;
class LoginForm;

/// One panel of the "Saved Data" tab: the snapshots of one storage type.
class ContentSavedData final : public ConsoleTab {
public:
    using Message = SavedDataManager::GameSnapshotController::Message;
    // Numbered from 0 without gaps, as DrawControls casts the values to and from list positions.
    enum class SortByParameter { Name = 0, Date = 1 };
    enum class SortByOrder { ASC = 0, DSC = 1 };

    void OnResetClicked();
    void OnRefreshEntriesClicked();
    void OnSaveSnapshot(const std::string& name);
    void SortBy(SortByParameter parameter, SortByOrder order);

    // The next listing or sort replaces or moves the rows, so do not keep pointers to them.
    const std::vector<SavedDataSnapshotEntry>& Entries() const { return entries; } // in display order
    const Message& InfoText() const { return infoText; }
    ConfirmationDialogPopup* GetPopup() const { return popup.Get(); }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Draw() override;

private:
    bool IsOnline() const { return storageType == SavedDataManager::SnapshotStorageType::Online; }
    void CreateSnapshotEntries();
    engine::Routine CreateSnapshotEntriesAfterUpload();
    void OnSnapshotsListed(const std::vector<SavedDataManager::GameSnapshot>& snapshots);
    void OnSnapshotDeleted(const SavedDataManager::GameSnapshot& snapshot);
    void ShowMessage(const Message& message) { infoText = message; }
    void DrawControls();

    SavedDataManager::SnapshotStorageType storageType = SavedDataManager::SnapshotStorageType::Local;
    engine::Ref<ConfirmationDialogPopup> popup;
    engine::Ref<CreateSnapshotPopup> createSnapshotPopup;
    engine::Ref<LoginForm> loginScreen; // of an online panel

    std::vector<SavedDataSnapshotEntry> entries;
    Message infoText;
    // Together with the descending order below, this puts the newest snapshot first.
    SortByParameter sortParameter = SortByParameter::Date;
    SortByOrder sortOrder = SortByOrder::DSC;
};

} // namespace Kivorra::Utils::Debug
