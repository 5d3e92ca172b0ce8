#pragma once

#include "engine/core/Event.h"
#include "services/devtools/console/ConsoleTab.h"

namespace VidorudIvode {

/// The "Cheats" tab. Each child is a row with its name as the heading, and that child's children are its controls.
class ContentCheats final : public Kivorra::ConsoleTab {
public:
    void Draw() override;
};

/// One control of the "Cheats" tab. The name of its object is its caption.
class CheatControl : public engine::Component {
public:
    /// With Dear ImGui, on the current line.
    virtual void Draw() = 0;
};

/// A button. Content wires its event to a method, or a subclass overrides OnButtonClick.
class CheatButton : public CheatControl {
public:
    virtual void OnButtonClick() { OnClick(); }
    /// A toggle that is on is drawn in CheatsManager::SELECTED_COLOR.
    virtual bool IsSelected() const { return false; }

    void Draw() override;
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Event<> OnClick;
};

/// A toggle that keeps its own state.
class CheatButtonBase : public CheatButton {
public:
    void OnButtonClick() override { isCheatEnabled = !isCheatEnabled; }
    bool IsSelected() const override { return isCheatEnabled; }

protected:
    bool isCheatEnabled = false;
};

/// A toggle for a flag that lasts for the run, and that the game reads.
class CheatFlagToggle : public CheatButton {
public:
    void OnButtonClick() override { Flag() = !Flag(); }
    bool IsSelected() const override { return Flag(); }

private:
    virtual bool& Flag() const = 0;
};

/// Shows or hides `copy`. The first call makes it, as a root of the scene, from `original`.
void ToggleCopy(const engine::Object& original, engine::Ref<engine::Object>& copy);

} // namespace VidorudIvode
