#pragma once

#include "services/devtools/console/ConsoleTab.h"

#include <vector>

namespace Kivorra {

/// A tab that shows several panels side by side, each with a scroll bar of its own.
class ConsoleColumns final : public ConsoleTab {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Draw() override;

private:
    std::vector<engine::Ref<ConsoleTab>> panels;
};

} // namespace Kivorra
