/*
 * Derives an item's ids from its object name, split at underscores. Templates do so in Validate,
 * and only if the name has enough parts, so other templates keep their stored ids.
 * InitializeFromOutside does it at run time and logs an error even on success.
 */
#include "game/items/ItemID.h"

#include "engine/core/Log.h"
#include "engine/core/ParseNumber.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "services/base/TextUtils.h"

#include <vector>

namespace VidorudIvode {

namespace {

/// Template names look like I_12_1_Cup: a prefix, the two ids, and a description.
constexpr size_t kNameParts = 4;

} // namespace

void ItemID::Fields(engine::FieldVisitor& f)
{
    f("prefabName", prefabName);
    f("mainId", mainId);
    f("variationId", variationId);
}

void ItemID::Validate()
{
    // I_12_1_Blue_Cup has five parts and passes too; I_12_1 has three and is skipped.
    if (GetObject().IsTemplate() && Kivorra::TextUtils::Split(Name(), '_').size() >= kNameParts)
        ReadName();
}

void ItemID::InitializeFromOutside()
{
    if (ReadName())
        engine::LogError("{} was missing ItemID component. Added temporary component, with ID {}, {}", Name(), mainId,
                         variationId);
    else if (Name() != "AvatarsContainer") // holds avatars and needs no id
        engine::LogError("{} was missing ItemID component. Tried adding temporary, but failed!", Name());
}

bool ItemID::ReadName()
{
    const std::vector<std::string_view> parts = Kivorra::TextUtils::Split(Name(), '_');
    const bool isComplete = parts.size() >= kNameParts;
    // A part that does not parse gives kNone, yet the name still counts as complete.
    mainId = isComplete ? engine::ParseNumber<int>(parts[1]).value_or(kNone) : kNone;
    variationId = isComplete ? engine::ParseNumber<int>(parts[2]).value_or(kNone) : kNone;
    // An incomplete name resets both ids but leaves the old prefabName.
    if (isComplete)
        prefabName = Name();
    return isComplete;
}

} // namespace VidorudIvode
