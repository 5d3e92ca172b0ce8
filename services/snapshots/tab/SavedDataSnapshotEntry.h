/*
 * Holds a copy of one snapshot, the label made from it at construction, and the popup that
 * confirms a deletion.
 */
#pragma once

#include "engine/core/Ref.h"
#include "services/snapshots/GameSnapshot.h"

#include <string>

namespace Kivorra {
class ConfirmationDialogPopup;
}

namespace Kivorra::Utils::Debug {

/// One row of a snapshot list.
class SavedDataSnapshotEntry {
public:
    SavedDataSnapshotEntry(SavedDataManager::GameSnapshot shown, engine::Ref<ConfirmationDialogPopup> popup);

    const SavedDataManager::GameSnapshot& GetSnapshot() const { return snapshot; }
    const std::string& Label() const { return label; }

    void OnClickLoad() const;
    /// Asks first.
    void OnClickDelete() const;

    void Draw() const;

private:
    // Must stay declared above label, whose initialiser reads it.
    SavedDataManager::GameSnapshot snapshot;
    engine::Ref<ConfirmationDialogPopup> confirmationPopup;
    std::string label;
};

} // namespace Kivorra::Utils::Debug
