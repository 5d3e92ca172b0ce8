/*
 * Runs the full reset and opens the popup that leads to it. ClearDataPopup's button shows the
 * popup, while ClearAllDataButton's button starts the deletion at once, with no further question.
 */
#include "game/map/reset/ClearAllDataButton.h"

#include "engine/reflection/Fields.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/saving/SavedGame.h"

namespace VidorudIvode {

void ClearAllDataButton::Fields(engine::FieldVisitor& f) { f("btnClear", btnClear); }

void ClearAllDataButton::Validate()
{
    if (!btnClear)
        btnClear = Get<engine::Button>();
}

void ClearAllDataButton::Created()
{
    btnClear->OnClick.Add(this, [] { ClearAllData(); });
}

void ClearAllDataButton::ClearAllData()
{
    {
        const SaveScene together; // a killed game finds everything cleared, or nothing
        RecordFiles::ClearValues();
        DataManager::DeleteAllData(); // saved looks, photos and drawings stay
    }
    // Runs after the block, when the grouped deletions have ended, so it reads the cleared state
    // instead of the old one.
    SavedGame::ReadAfresh();
}

void ClearDataPopup::Fields(engine::FieldVisitor& f)
{
    f("btnClearData", btnClearData);
    f("popup", popup);
}

void ClearDataPopup::Validate()
{
    if (!btnClearData)
        btnClearData = Get<engine::Button>();
}

void ClearDataPopup::Created() { btnClearData->OnClick.Add(this, &ClearDataPopup::OpenClearDataPopup); }

} // namespace VidorudIvode
