#include "game/items/ItemID.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"

#include <charconv>
#include <vector>

namespace VidorudIvode {

namespace {

/// Template names look like I_12_1_Cup: a prefix, the two ids, and a description.
constexpr size_t kNameParts = 4;

std::vector<std::string_view> Split(std::string_view name)
{
    std::vector<std::string_view> parts;
    for (size_t end; (end = name.find('_')) != name.npos; name.remove_prefix(end + 1))
        parts.push_back(name.substr(0, end));
    parts.push_back(name);
    return parts;
}

int ReadNumber(std::string_view text, int otherwise)
{
    int number = otherwise;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : otherwise;
}

} // namespace

void ItemID::Fields(engine::FieldVisitor& f)
{
    f("prefabName", prefabName);
    f("mainId", mainId);
    f("variationId", variationId);
}

void ItemID::Validate()
{
    if (GetObject().IsTemplate() && Split(Name()).size() >= kNameParts)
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
    const std::vector<std::string_view> parts = Split(Name());
    const bool isComplete = parts.size() >= kNameParts;
    mainId = isComplete ? ReadNumber(parts[1], kNone) : kNone;
    variationId = isComplete ? ReadNumber(parts[2], kNone) : kNone;
    if (isComplete)
        prefabName = Name();
    return isComplete;
}

} // namespace VidorudIvode
