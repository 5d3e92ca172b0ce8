#pragma once

#include "game/core/log/LogArea.h"
#include "game/devtools/CheatControls.h"

#include <string>
#include <vector>

namespace Kivorra {
class MultiSelectDropDown;
}

namespace VidorudIvode {

/// Switches the game's log on, with or without the messages of some areas.
class CheatEnableLogs final : public CheatButtonBase {
public:
    void OnButtonClick() override;
    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<LogArea> logAreas;
};

/// Switches the game's log on, with the messages of the ticked areas.
class CheatEnableSelectedAreaLogs final : public CheatControl {
public:
    void Draw() override;
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnSelectionChanged(const std::vector<std::string>& names);

    engine::Ref<Kivorra::MultiSelectDropDown> multiSelectDropDown;
};

} // namespace VidorudIvode
