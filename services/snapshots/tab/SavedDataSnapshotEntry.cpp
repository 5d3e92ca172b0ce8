/*
 * Draws one snapshot with its time and name, and passes a load or a confirmed deletion on to
 * GameSnapshotController.
 */
#include "services/snapshots/tab/SavedDataSnapshotEntry.h"

#include "services/base/TextUtils.h"
#include "services/base/TimeUtils.h"
#include "services/devtools/console/ConfirmationDialogPopup.h"
#include "services/devtools/console/Widgets.h"
#include "services/snapshots/GameSnapshotController.h"

#include <imgui/imgui.h>

using namespace Kivorra::SavedDataManager;

namespace Kivorra::Utils::Debug {

namespace {

std::string WithoutOuterSlashes(std::string name)
{
    // /a/b/ becomes a/b. For a name of slashes alone, find_last_not_of gives npos, npos + 1 is 0,
    // and the whole text is erased.
    name.erase(name.find_last_not_of('/') + 1);
    return name.erase(0, name.find_first_not_of('/'));
}

} // namespace

// The label reads the snapshot member, because shown has been moved from by then.
SavedDataSnapshotEntry::SavedDataSnapshotEntry(GameSnapshot shown, engine::Ref<ConfirmationDialogPopup> popup)
    : snapshot(std::move(shown)),
      confirmationPopup(popup),
      label(TimeUtils::LocalTimeText(snapshot.creationDate, "%Y-%m-%d %H:%M:%S ") + WithoutOuterSlashes(snapshot.name))
{
}

void SavedDataSnapshotEntry::OnClickLoad() const { GameSnapshotController::Load(snapshot); }

void SavedDataSnapshotEntry::OnClickDelete() const
{
    constexpr size_t kLongestName = 500; // leaves the buttons on the screen
    const std::string name(TextUtils::Left(snapshot.name, kLongestName));
    // The action holds its own copy of the snapshot, since this row may be rebuilt while the
    // question is open.
    confirmationPopup->Present("Delete '" + name + "' snapshot?", "Cancel", "Delete", {},
                               [doomed = snapshot] { GameSnapshotController::RemoveSnapshot(doomed); });
}

void SavedDataSnapshotEntry::Draw() const
{
    if (ImGui::Button("Load"))
        OnClickLoad();
    if (Widgets::ButtonBeside("Delete"))
        OnClickDelete();
    ImGui::SameLine();
    Widgets::Label(label);
}

} // namespace Kivorra::Utils::Debug
