/*
 * Registers a tab and a command with DebugConsole when the component starts; without a tab object,
 * just the command.
 */
#include "services/devtools/console/CustomTabsAndCommands.h"

#include "engine/reflection/Fields.h"
#include "services/base/KivoLogger.h"
#include "services/base/TextUtils.h"
#include "services/devtools/DebugConsole.h"

namespace Kivorra {

void CustomTabsAndCommands::Fields(engine::FieldVisitor& f) { f("tab", tab); }

void CustomTabsAndCommands::Started()
{
    if (tab)
        DebugConsole::AddTab("TAB_NAME", *tab);
    DebugConsole::AddCommand("cmd_name", "Changes some variable", [](const std::string& line) {
        // The command's name counts as a part, so one argument makes two.
        if (TextUtils::Split(line, ' ').size() != 2)
            Logging::KivoLogger::Log("This command uses 1 argument");
    });
}

} // namespace Kivorra
