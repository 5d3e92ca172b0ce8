#pragma once

#include "engine/ui/CanvasGroup.h"
#include "game/core/MonoSingleton.h"

#include <vector>

namespace VidorudIvode {

class PopupPanel;

/// Tracks a scene's UI panels and the dimmed background that its popups share.
class PanelsController final : public MonoSingleton<PanelsController> {
public:
    bool AnyPanelEnabled() const;
    /// True if another open popup uses the shared background.
    bool AnyOtherPopupEnabled(const PopupPanel& currentPopup) const;
    engine::CanvasGroup* GetActiveFade() const { return activeFade.Get(); }
    void SetActiveFade(engine::CanvasGroup* fade) { activeFade = fade; }
    void AddPanelToList(engine::Object& panel);
    void RemovePanelFromList(engine::Object& panel);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    std::vector<engine::Ref<engine::Object>> panels;
    engine::Ref<engine::CanvasGroup> activeFade;
    std::vector<engine::Ref<PopupPanel>> popupPanels; // collected from `panels` in Created
};

} // namespace VidorudIvode
