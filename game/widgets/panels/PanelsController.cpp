/*
 * Answers which panels and popups are open. Created picks the popups out of the scene's panel list
 * once; AddPanelToList and RemovePanelFromList change only that list, so they affect
 * AnyPanelEnabled and not the popup query.
 */
#include "game/widgets/panels/PanelsController.h"

#include "engine/reflection/Fields.h"
#include "game/widgets/panels/PopupPanel.h"

#include <algorithm>

using engine::Object;
using engine::Ref;

namespace VidorudIvode {

void PanelsController::Fields(engine::FieldVisitor& f)
{
    f("panels", panels);
    f.Getter("AnyPanelEnabled", this, &PanelsController::AnyPanelEnabled);
}

void PanelsController::Created()
{
    MonoSingleton::Created();
    for (const Ref<Object>& panel : panels)
        if (auto* popup = panel ? panel->Get<PopupPanel>() : nullptr)
            popupPanels.emplace_back(popup);
}

bool PanelsController::AnyPanelEnabled() const
{
    return std::ranges::any_of(panels, [](const Ref<Object>& panel) { return panel && panel->IsActive(); });
}

bool PanelsController::AnyOtherPopupEnabled(const PopupPanel& currentPopup) const
{
    return std::ranges::any_of(popupPanels, [&](const Ref<PopupPanel>& popup) {
        // Popups with a persistent fade, or with none at all, do not use the shared background, so
        // they do not keep it up.
        return popup && popup != &currentPopup && !popup->HasPersistentFade() && popup->HasFade() &&
               popup->GetObject().IsActive();
    });
}

void PanelsController::AddPanelToList(Object& panel) { panels.emplace_back(panel); }
void PanelsController::RemovePanelFromList(Object& panel) { std::erase(panels, &panel); }

} // namespace VidorudIvode
