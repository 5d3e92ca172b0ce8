/*
 * Evaluates a condition by looking up a member of the target component by name, turning its value
 * into text and comparing that with the text from the content. Greater and less read both texts as
 * numbers; the other comparisons of values work on the characters. A lookup that yields nothing is
 * a result of its own, which each comparison has to handle.
 */
#include "game/core/GenericCondition.h"

#include "engine/assets/Asset.h"
#include "engine/core/ParseNumber.h"
#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"

namespace VidorudIvode {

namespace {

using MemberValue = GenericCondition::MemberValue;

std::optional<MemberValue> ToText(const engine::Value& value)
{
    using enum engine::ValueType::Kind;
    switch (value.Kind()) {
    case Bool:
        return MemberValue{value.As<bool>() ? "True" : "False"};
    // The flag marks real strings, the only values that Contains accepts; it never finds a 2 in
    // the number 123.
    case Text:
        return MemberValue{value.As<std::string>(), true};
    case Enum: {
        const auto& type = value.Type<engine::EnumType>();
        return MemberValue{std::string(type.names().Name(type.get(value.data)))};
    }
    case Reference:
        if (const engine::Referable* target = value.Type<engine::ReferenceType>().get(value.data))
            return MemberValue{engine::DisplayName(*target)};
        return std::nullopt;
    case Event:
        return std::nullopt;
    default: {
        MemberValue written;
        engine::WriteValue(written.text, value);
        // Whole numbers lose their ".0", so that a float of 3 equals "3" in the content. The
        // content must then not say "3.0", as Equals compares characters.
        if (value.Kind() == Number && written.text.ends_with(".0"))
            written.text.resize(written.text.size() - 2);
        return written;
    }
    }
}

// Compares by value, so 9 is less than 10 although "9" sorts after "10". If either text is not a
// number the answer is false, and neither GreaterThan nor LessThan is met.
bool IsLess(std::string_view a, std::string_view b)
{
    const auto first = engine::ParseNumber<double>(a), second = engine::ParseNumber<double>(b);
    return first && second && *first < *second;
}

} // namespace

void GenericCondition::Fields(engine::FieldVisitor& f)
{
    f("targetComponent", targetComponent);
    f("selectedMember", selectedMember);
    f("comparisonType", comparisonType);
    f("comparisonValue", comparisonValue);
}

std::optional<MemberValue> GenericCondition::GetValueFromMember(std::string_view member) const
{
    // Stays empty unless the lookup calls back with a value that has a text form.
    std::optional<MemberValue> result;
    if (targetComponent && !member.empty())
        engine::AskByName(engine::ValueOf(*targetComponent), member,
                          [&](engine::Value value) { result = ToText(value); });
    return result;
}

bool GenericCondition::IsConditionMet() const
{
    const std::optional<MemberValue> value = GetValueFromMember(selectedMember);
    switch (comparisonType) {
    case ComparisonType::Equals:
        return value && value->text == comparisonValue;
    case ComparisonType::NotEquals:
        return !value || value->text != comparisonValue;
    case ComparisonType::GreaterThan:
        return value && IsLess(comparisonValue, value->text);
    case ComparisonType::LessThan:
        return value && IsLess(value->text, comparisonValue);
    case ComparisonType::Contains:
        return value && value->isString && value->text.find(comparisonValue) != std::string::npos;
    case ComparisonType::NotNull:
        return value.has_value();
    case ComparisonType::IsNull:
        return !value;
    }
    return false;
}

} // namespace VidorudIvode
