#pragma once

#include "engine/scene/Component.h"

namespace Kivorra {

/// A sample of how a module adds a tab and a command to the console. No scene holds it.
class CustomTabsAndCommands final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    engine::Ref<engine::Object> tab;
};

} // namespace Kivorra
