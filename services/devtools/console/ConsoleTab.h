#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Kivorra {

/// The content of one tab of the developer console, on the root of a tab template. Its object is active exactly while
/// the tab is visible, so Created first comes when a developer first looks at it.
class ConsoleTab : public engine::Component {
public:
    /// Called once per frame while the tab is visible. Draws with Dear ImGui; see Widgets.h.
    virtual void Draw() = 0;
};

} // namespace Kivorra
