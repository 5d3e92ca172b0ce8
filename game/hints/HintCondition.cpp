/*
 * Keeps a flag with an optional owner name and raises its event only when the value really
 * changes.
 */
#include "game/hints/HintCondition.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void HintCondition::Fields(engine::FieldVisitor& f)
{
    f("value", value);
    f("owner", owner);
    f("OnValueChanged", OnValueChanged);
}

void HintCondition::SetValue(bool newValue)
{
    if (value == newValue)
        return;
    value = newValue;
    OnValueChanged(newValue);
}

bool HintCondition::SetValue(bool newValue, const std::string& newOwner)
{
    // An empty owner means the flag is free, and the present owner may set it again.
    if (!owner.empty() && owner != newOwner)
        return false;
    // Stored before the value, so listeners already see the new owner.
    owner = newOwner;
    SetValue(newValue);
    return true;
}

void HintCondition::ClearOwner(const std::string& oldOwner)
{
    if (owner != oldOwner)
        return;
    owner.clear();
    SetValue(false);
}

} // namespace VidorudIvode
