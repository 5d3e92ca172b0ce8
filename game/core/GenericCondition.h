#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

#include <optional>
#include <string>
#include <string_view>

namespace VidorudIvode {

ENGINE_ENUM(ComparisonType, Equals, NotEquals, GreaterThan, LessThan, Contains, NotNull, IsNull)

/// A test that content writes against a field, getter or method of any component:
///
///     {"targetComponent": "../Lid", "selectedMember": "IsOpen", "comparisonValue": "True"}
///
/// Values are compared in their text form: "True" and "False", digits, enumerator names.
class GenericCondition {
public:
    struct MemberValue {
        std::string text;
        bool isString = false;
    };

    /// A member without a value meets only IsNull and NotEquals.
    bool IsConditionMet() const;
    /// Empty when there is no target, no such member, or the member is a null reference.
    std::optional<MemberValue> GetValueFromMember(std::string_view member) const;

    void Fields(engine::FieldVisitor& f);

private:
    engine::Ref<engine::Component> targetComponent;
    std::string selectedMember;
    ComparisonType comparisonType = ComparisonType::Equals;
    std::string comparisonValue;
};

} // namespace VidorudIvode
