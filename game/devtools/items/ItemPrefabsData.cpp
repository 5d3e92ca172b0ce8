/*
 * Picks a random item name that matches a text. The whole text and each id inside it are compared
 * with every stored name.
 */
#include "game/devtools/items/ItemPrefabsData.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "services/base/TextUtils.h"

#include <regex>

namespace VidorudIvode {

void ItemPrefabsData::Fields(engine::FieldVisitor& f) { f("itemPrefabData", itemPrefabData); }

std::optional<std::string> ItemPrefabsData::GetPrefabName(const std::string& text) const
{
    // This pattern is case sensitive: "i_12_0" is not cut out as an id and matches only as whole
    // text.
    static const std::regex REGEX_PATTERN(R"(I_\d+_\d+)");
    std::vector<std::string> wanted(std::sregex_token_iterator(text.begin(), text.end(), REGEX_PATTERN), {});
    // For "I_12_0_x" the list becomes "I_12_0", "I_12_0_x".
    wanted.push_back(text);

    std::vector<std::string_view> candidates; // a name that matches twice is twice as likely
    for (const std::string& name : itemPrefabData)
        for (const std::string& part : wanted)
            if (Kivorra::TextUtils::ContainsIgnoringCase(name, part))
                candidates.push_back(name);
    if (candidates.empty())
        return std::nullopt;
    return std::string(engine::Random::Pick(candidates));
}

} // namespace VidorudIvode
