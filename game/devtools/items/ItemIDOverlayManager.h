#pragma once

#include "game/core/MonoSingleton.h"
#include "game/devtools/CheatControls.h"

namespace VidorudIvode {

/// While it is enabled, gives every item of every scene an ItemIDOverlay. Otherwise it has no frames.
class ItemIDOverlayManager final : public MonoSingleton<ItemIDOverlayManager> {
public:
    static void ToggleOverlays(bool enable);
    void SetOverlaysEnabled(bool enable);
    bool AreOverlaysEnabled() const { return isEnabled; }

    void Created() override;
    void Update() override;

private:
    bool isEnabled = false;
};

class CheatEnableIDOverlay final : public CheatButton {
public:
    static bool IsIDOverlayEnabled();

    void OnButtonClick() override { ItemIDOverlayManager::ToggleOverlays(!IsIDOverlayEnabled()); }
    bool IsSelected() const override { return IsIDOverlayEnabled(); }
};

} // namespace VidorudIvode
