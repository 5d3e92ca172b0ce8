/*
 * Both controls end in the same call, which hands the log manager a complete list of areas. The
 * button passes its configured list or an empty one, while the drop-down passes whatever is
 * ticked, so neither adds to what the other has sent.
 */
#include "game/devtools/cheats/LogCheats.h"

#include "engine/reflection/Fields.h"
#include "game/core/log/LogWrapperManager.h"
#include "services/devtools/console/MultiSelectDropDown.h"

namespace VidorudIvode {

void CheatEnableLogs::Fields(engine::FieldVisitor& f)
{
    CheatButtonBase::Fields(f);
    f("logAreas", logAreas);
}

void CheatEnableLogs::OnButtonClick()
{
    // The base class handles the click first, and isCheatEnabled is read only afterwards.
    CheatButtonBase::OnButtonClick();
    LogWrapperManager::UpdateLoggerState(false, isCheatEnabled ? logAreas : std::vector<LogArea>());
}

void CheatEnableSelectedAreaLogs::Fields(engine::FieldVisitor& f) { f("multiSelectDropDown", multiSelectDropDown); }

void CheatEnableSelectedAreaLogs::Started()
{
    std::vector<std::string> names;
    for (const LogArea area : LogWrapperManager::GetAllLogAreas())
        names.emplace_back(engine::NameOf(area));
    multiSelectDropDown->InitDropDown(std::move(names));
    multiSelectDropDown->OnDropDownValueChanged.Add(this, &CheatEnableSelectedAreaLogs::OnSelectionChanged);
}

void CheatEnableSelectedAreaLogs::OnSelectionChanged(const std::vector<std::string>& names)
{
    std::vector<LogArea> areas;
    // The list deals in the names made in Started, so they are turned back into areas here. A name
    // that matches no area is dropped, and with nothing ticked an empty list is sent.
    for (const std::string& name : names)
        if (const auto area = engine::FromName<LogArea>(name))
            areas.push_back(*area);
    LogWrapperManager::UpdateLoggerState(false, areas);
}

void CheatEnableSelectedAreaLogs::Draw() { multiSelectDropDown->Draw(); }

} // namespace VidorudIvode
