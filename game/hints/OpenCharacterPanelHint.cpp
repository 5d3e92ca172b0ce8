/*
 * Counts the time the hint spends waiting and makes it due once the limit is reached, unless the
 * selection bar has been opened before. IsDue gives the verdict, ArmTimer decides whether time
 * counts, and opening the bar saves that fact and hides the hint.
 */
#include "game/hints/OpenCharacterPanelHint.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/people/bar/SelectionBarController.h"
#include "services/base/SavedData.h"

using Kivorra::SavedData;

namespace VidorudIvode {

OpenCharacterPanelHint::OpenCharacterPanelHint()
    : InterfaceHint({.appearOffset = {100, 0}, .bounceOffset = {-35, 0}, .hideOffset = {-100, 0}})
{
}

void OpenCharacterPanelHint::Fields(engine::FieldVisitor& f)
{
    InterfaceHint::Fields(f);
    f("timerDuration", timerDuration);
}

void OpenCharacterPanelHint::Started()
{
    InterfaceHint::Started();
    SelectionBarController::OnSelectionBarStateChanged().Add(this, &OpenCharacterPanelHint::OnSelectionBarStateChanged);
}

void OpenCharacterPanelHint::SwitchedOn()
{
    InterfaceHint::SwitchedOn();
    UpdateVisibility();
}

void OpenCharacterPanelHint::Update()
{
    InterfaceHint::Update();
    if (!timerActive)
        return;
    currentTimer += engine::Time::Delta();
    if (currentTimer >= timerDuration)
        UpdateVisibility();
}

bool OpenCharacterPanelHint::IsDue() const
{
    return currentTimer >= timerDuration && SavedData::GetInt(SELECTION_BAR_OPENED_KEY) != 1;
}

void OpenCharacterPanelHint::UpdateVisibility()
{
    InterfaceHint::UpdateVisibility();
    // Must follow the base update, since it reads whether the hint is now visible or blocked.
    ArmTimer();
}

void OpenCharacterPanelHint::Hide()
{
    InterfaceHint::Hide();
    ClearOwnedConditions();
}

void OpenCharacterPanelHint::OnHidden()
{
    // The wait starts again from zero after the hint has been hidden.
    currentTimer = 0;
    ArmTimer();
}

// Disarming keeps the time counted so far; only OnHidden resets it.
void OpenCharacterPanelHint::ArmTimer() { timerActive = !IsVisible() && !IsBlocked() && CanShow(); }

void OpenCharacterPanelHint::OnSelectionBarStateChanged(bool isOpen)
{
    if (!isOpen)
        return UpdateVisibility();
    if (SavedData::GetInt(SELECTION_BAR_OPENED_KEY) == 0)
        SavedData::SetInt(SELECTION_BAR_OPENED_KEY, 1);
    Hide();
}

} // namespace VidorudIvode
