/*
 * Loads two small templates, each with two children of the same component type, and checks the
 * keys under which SavableStaticItem finds those components.
 */
#include "app/Types.h"
#include "engine/core/PerRun.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"
#include "game/saving/SavableStaticItem.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/TestContent.h"

#include <gmock/gmock.h>

using VidorudIvode::SavableStaticItem;

/// A key made from the order of the children would give one's state to another once they are reordered.
TEST(SavedKeysTest, ContentMustNameASecondComponentOfAType)
{
    const engine::Run run;
    town::RegisterTypes(engine::Types::Known());
    const auto read = [](const std::string& name, const std::string& keys) {
        OpenContent(name, "template",
                    R"({"name": ")" + name + R"(", "components": {"SavableStaticItem": {)" + keys + R"(}},
            "children": [{"name": "Red", "components": {"ClickActionStateChanger": {}}},
                         {"name": "Blue", "components": {"ClickActionStateChanger": {}}}]})");
        return engine::Assets::Find<engine::Template>(name)->Get<SavableStaticItem>();
    };
    const ErrorLog errors;
    const SavableStaticItem* named = read("Lamp", R"("componentsData": {"first": "Red"})");
    // Red is named "first" in componentsData. That leaves Blue as the only unnamed one, so the
    // type's name is still a unique key for it.
    EXPECT_TRUE(named->GetSavableComponent("first") && named->GetSavableComponent("ClickActionStateChanger"));
    EXPECT_EQ(errors.Text(), "");
    // Without names both children would claim the key ClickActionStateChanger. The log was empty
    // until here, so the message comes from this template.
    read("Box", "");
    EXPECT_THAT(errors.Text(), testing::HasSubstr("Box saves more than one ClickActionStateChanger"));
}
