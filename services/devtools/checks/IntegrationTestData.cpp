/*
 * Exposes the elements of the data asset to the engine's field visitor and answers whether an
 * argument is enabled. An argument that no element has counts as disabled.
 */
#include "services/devtools/checks/IntegrationTestData.h"

#include "engine/reflection/Fields.h"

#include <algorithm>

namespace Kivorra {

void IntegrationTestData::Fields(engine::FieldVisitor& f)
{
    f("argument", argument);
    f("test_class", test_class);
    f("enabled", enabled);
}

void IntegrationTestDataRoot::Fields(engine::FieldVisitor& f) { f("data", data); }

bool IntegrationTestDataRoot::IsFirstEnabled(std::string_view argument) const
{
    // Later duplicates are ignored: a disabled element followed by an enabled one gives false
    // here, but true in IsAnyEnabled.
    const auto first = std::ranges::find(data, argument, &IntegrationTestData::argument);
    return first != data.end() && first->enabled;
}

bool IntegrationTestDataRoot::IsAnyEnabled(std::string_view argument) const
{
    return std::ranges::any_of(data, [&](const IntegrationTestData& e) { return e.enabled && e.argument == argument; });
}

} // namespace Kivorra
