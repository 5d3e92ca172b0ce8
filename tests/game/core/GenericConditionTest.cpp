/*
 * Checks conditions that are set up as text: a member name, a comparison and a value. Each table
 * row becomes JSON, is read into a fresh GenericCondition, aimed at one Target and evaluated.
 * Target offers its members and a getter by name through Fields.
 */
#include "game/core/GenericCondition.h"

#include "engine/reflection/Records.h"
#include "game/items/actions/ItemRotation.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;

namespace {

struct Target : engine::Component {
    bool isOpen = true;
    int count = 3;
    float size = 2;
    std::string text = "teapot";
    ItemRotation rotation = ItemRotation::Vertical;
    engine::Ref<engine::Object> nothing;

    int Doubled() const { return 2 * count; }
    void Fields(engine::FieldVisitor& f) override
    {
        f("isOpen", isOpen);
        f("count", count);
        f("size", size);
        f("text", text);
        f("rotation", rotation);
        f("nothing", nothing);
        f.Getter("Doubled", this, &Target::Doubled);
    }
};

// Equality works on text, so a bool reads "True" and does not equal "true". Greater and less need
// a number on both sides: 3 is above 2.5, but "2x" and "many" make the condition false. A missing
// member counts as null and fails the other comparisons tried.
TEST(GenericConditionTest, ComparesMembersInTheirTextForm)
{
    const std::tuple<const char*, const char*, const char*, bool> cases[] = {
        {"isOpen", "Equals", "True", true},     {"isOpen", "Equals", "true", false},
        {"isOpen", "NotEquals", "False", true}, {"count", "GreaterThan", "2.5", true},
        {"count", "GreaterThan", "2x", false},  {"count", "LessThan", "many", false},
        {"count", "Contains", "3", false},      {"text", "Contains", "pot", true},
        {"size", "Equals", "2", true},          {"rotation", "Equals", "Vertical", true},
        {"Doubled", "LessThan", "7", true},     {"nothing", "IsNull", "", true},
        {"missing", "IsNull", "", true},        {"missing", "NotNull", "", false},
        {"missing", "Equals", "", false},
    };
    Target target;
    for (const auto& [member, comparison, value, isMet] : cases) {
        GenericCondition condition;
        engine::FromJson(fmt::format(R"({{"selectedMember": "{}", "comparisonType": "{}", "comparisonValue": "{}"}})",
                                     member, comparison, value),
                         condition);
        // The JSON holds only the three strings, so the reference to the component is set
        // directly.
        Stage::Field<engine::Ref<engine::Component>>(condition, "targetComponent") = &target;
        EXPECT_EQ(condition.IsConditionMet(), isMet) << member << ' ' << comparison << ' ' << value;
    }
}

} // namespace
