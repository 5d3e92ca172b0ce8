/*
 * Turns the text of an enumerator list into a table of names and values, and searches it both
 * ways. The constructor splits the list at commas and numbers the entries as the language does. A
 * value is looked up by binary search over sorted indices, a name by a linear scan of the entries.
 */
#include "engine/reflection/Enum.h"

#include <algorithm>
#include <cassert>
#include <charconv>
#include <numeric>

namespace engine {

namespace {

std::string_view Trim(std::string_view text)
{
    const size_t first = text.find_first_not_of(" \t\n\r");
    return first == text.npos ? std::string_view{} : text.substr(first, text.find_last_not_of(" \t\n\r") - first + 1);
}

int ParseWhole(std::string_view text)
{
    text = Trim(text);
    // Each side is parsed on its own: "1 << 2" becomes 1 and 2, giving 4.
    if (const size_t shift = text.find("<<"); shift != text.npos)
        return ParseWhole(text.substr(0, shift)) << ParseWhole(text.substr(shift + 2));
    const bool hex = text.starts_with("0x");
    int value = 0;
    const auto result = std::from_chars(text.data() + (hex ? 2 : 0), text.data() + text.size(), value, hex ? 16 : 10);
    assert(result.ptr == text.data() + text.size() && "an enumerator's value must be a plain number");
    (void)result;
    return value;
}

template <class F>
void ForEachPart(std::string_view text, char separator, F&& take)
{
    // `<=` lets an empty text, or one ending in a separator, yield a final empty part: "A|" gives
    // "A" and "".
    for (size_t start = 0; start <= text.size();) {
        const size_t end = std::min(text.find(separator, start), text.size());
        take(Trim(text.substr(start, end - start)));
        start = end + 1;
    }
}

} // namespace

EnumNames::EnumNames(std::string_view declaration)
{
    int next = 0;
    ForEachPart(declaration, ',', [&](std::string_view part) {
        // Allows a trailing comma in the declaration.
        if (part.empty())
            return;
        const size_t equals = part.find('=');
        // An explicit value restarts the count: "A, B = 4, C" gives 0, 4 and 5.
        if (equals != part.npos)
            next = ParseWhole(part.substr(equals + 1));
        entries.push_back({std::string(Trim(part.substr(0, equals))), next++});
    });
    byValue.resize(entries.size());
    std::iota(byValue.begin(), byValue.end(), 0);
    // Being stable, the sort keeps names of equal value in declaration order, so Name returns the
    // one declared first.
    std::ranges::stable_sort(byValue, {}, [&](int i) { return entries[i].value; });
}

std::string_view EnumNames::Name(int value) const
{
    const auto found = std::ranges::lower_bound(byValue, value, {}, [&](int i) { return entries[i].value; });
    return found != byValue.end() && entries[*found].value == value ? std::string_view(entries[*found].name)
                                                                    : std::string_view{};
}

std::optional<int> EnumNames::Value(std::string_view name) const
{
    int value = 0;
    bool known = true;
    // One unknown part, even an empty one, makes the whole result empty. With A = 1 and C = 4, "A
    // | C" gives 5.
    ForEachPart(name, '|', [&](std::string_view part) {
        const auto found = std::ranges::find(entries, part, &Entry::name);
        known = known && found != entries.end();
        if (found != entries.end())
            value |= found->value;
    });
    return known ? std::optional(value) : std::nullopt;
}

} // namespace engine
