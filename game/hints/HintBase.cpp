/*
 * Activates a hint object at start unless the number saved under its button id is 1, and on the
 * first tap of the button saves that 1 and deactivates the object.
 */
#include "game/hints/HintBase.h"

#include "engine/reflection/Fields.h"
#include "game/core/RandomKeyGenerator.h"
#include "services/base/SavedData.h"

using Kivorra::SavedData;

namespace VidorudIvode {

namespace {

constexpr int ITEM_ID_LENGTH = 3;

} // namespace

void HintBase::Fields(engine::FieldVisitor& f)
{
    f("hintObject", hintObject);
    f("targetButton", targetButton);
    f("buttonId", buttonId);
    f.Method("GenerateButtonId", this, &HintBase::GenerateButtonId);
}

// A new id means a new saved key, so a hint already tapped under the old id would show again.
void HintBase::GenerateButtonId() { buttonId = RandomKeyGenerator::GetRandomKey(ITEM_ID_LENGTH); }

void HintBase::Started()
{
    // This only turns the object on, so it has to start inactive for a tapped hint to stay hidden.
    if (SavedData::GetInt(SavedKey()) != 1)
        hintObject->SetActive(true);
}

void HintBase::SwitchedOn()
{
    if (targetButton)
        targetButton->OnClick.Add(this, &HintBase::OnButtonTapped);
}

void HintBase::SwitchedOff()
{
    if (targetButton)
        targetButton->OnClick.Remove(this, &HintBase::OnButtonTapped);
}

void HintBase::OnButtonTapped()
{
    if (SavedData::GetInt(SavedKey()) == 1)
        return;
    SavedData::SetInt(SavedKey(), 1);
    hintObject->SetActive(false);
}

} // namespace VidorudIvode
