/*
 * Shares one saved click state between props that use the same link asset. Created subscribes to
 * state changes, Started then applies the stored number, and later changes by the player are
 * written back under the same key.
 */
#include "game/puzzles/LinkObjectsStatesController.h"

#include "engine/reflection/Fields.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "services/base/Kivorra.h"
#include "services/base/SavedData.h"

namespace VidorudIvode {

void StateDataLinkSO::Fields(engine::FieldVisitor& f) { f({"SaveName", "<SaveName>k__BackingField"}, SaveName); }

void LinkObjectsStatesController::Fields(engine::FieldVisitor& f)
{
    f("clickActionStateChanger", clickActionStateChanger);
    f("stateDataLinkInfo", stateDataLinkInfo);
}

void LinkObjectsStatesController::Created()
{
    clickActionStateChanger->OnClickStateChanged.Add(this, &LinkObjectsStatesController::OnClickStateChanged);
}

void LinkObjectsStatesController::Started()
{
    // Passing false marks this as no player click, so the handler does not write the value back.
    clickActionStateChanger->SetClickState(Kivorra::SavedData::GetInt(stateDataLinkInfo->SaveName), false);
}

void LinkObjectsStatesController::OnClickStateChanged(int state, bool playerClicked)
{
    if (playerClicked)
        Kivorra::SavedData::SetInt(stateDataLinkInfo->SaveName, state);
}

} // namespace VidorudIvode
