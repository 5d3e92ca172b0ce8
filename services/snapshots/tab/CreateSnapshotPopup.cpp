/*
 * Takes a typed name, checks it and hands it on through ConfirmedEvent, or reports a cancel;
 * either way the popup switches itself off before it raises the event.
 */
#include "services/snapshots/tab/CreateSnapshotPopup.h"

#include "engine/reflection/Fields.h"
#include "services/base/TextUtils.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

namespace Kivorra::Utils::Debug {

void CreateSnapshotPopup::Fields(engine::FieldVisitor& f)
{
    f("ConfirmedEvent", ConfirmedEvent);
    f("CanceledEvent", CanceledEvent);
    f.Shown("input_text", inputText);
}

bool CreateSnapshotPopup::ValidateInput(std::string_view text)
{
    // The length is given because the third character is a zero, where a plain literal would end.
    constexpr std::string_view kInvalidChars("/\\\0", 3);
    return !TextUtils::Trim(text).empty() && text.find_first_of(kInvalidChars) == text.npos;
}

void CreateSnapshotPopup::OnConfirmed()
{
    // Enter in the field leads here even while the Create button is disabled.
    if (!ValidateInput(inputText))
        return;
    GetObject().SetActive(false);
    ConfirmedEvent(inputText);
}

void CreateSnapshotPopup::OnCanceled()
{
    GetObject().SetActive(false);
    CanceledEvent();
}

void CreateSnapshotPopup::Draw()
{
    const bool isEntered = Widgets::LineField("##name", inputText, "Snapshot name", false);
    if (ImGui::Button("Cancel"))
        OnCanceled();
    ImGui::BeginDisabled(!ValidateInput(inputText));
    if (Widgets::ButtonBeside("Create") || isEntered)
        OnConfirmed();
    ImGui::EndDisabled();
}

} // namespace Kivorra::Utils::Debug
