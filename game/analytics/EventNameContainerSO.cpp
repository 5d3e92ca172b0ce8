/*
 * Checks event names against a designer's list, first for an exact entry and then by pattern.
 * Matches compares pattern and name character by character and, at a wildcard, tries every
 * possible length by recursion.
 */
#include "game/analytics/EventNameContainerSO.h"

#include "engine/reflection/Fields.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"

#include <algorithm>

using namespace VidorudIvode;

namespace RuvuDiverAnalytics {

namespace {

/// The length of the wildcard that the pattern begins with, its underscore included; 0 when there is none.
size_t WildcardLength(std::string_view pattern)
{
    // The x must stand alone: "_xylophone" has no wildcard and is compared literally.
    if (pattern == "_x" || pattern.starts_with("_x_"))
        return 2;
    // For "_{stars}_star" the brace closes at index 7, so the length is 8. An unclosed brace is
    // literal text.
    const size_t close = pattern.starts_with("_{") ? pattern.find('}') : pattern.npos;
    return close == pattern.npos ? 0 : close + 1;
}

bool Matches(std::string_view pattern, std::string_view name)
{
    for (; !pattern.empty(); pattern.remove_prefix(1), name.remove_prefix(1)) {
        // Also false when the name has run out, so remove_prefix is never applied to an empty
        // name.
        if (!name.starts_with(pattern.front()))
            return false;
        if (const size_t length = WildcardLength(pattern)) {
            // For "entered_x" and "entered_park", "_park" is left here and the match succeeds at 5
            // characters. A wildcard may span further underscores.
            for (size_t taken = 2; taken <= name.size(); ++taken) // the underscore and at least one character
                if (Matches(pattern.substr(length), name.substr(taken)))
                    return true;
            return false;
        }
    }
    return name.empty();
}

} // namespace

bool EventNameContainerSO::ContainsEvent(std::string_view eventName) const
{
    if (eventName.empty())
        return false;
    // Tested before the suffix is cut, so that an entry ending in "_once" can match as written.
    if (std::ranges::count(eventNames, eventName) > 0)
        return true;
    constexpr std::string_view kOnce = "_once";
    if (eventName.ends_with(kOnce))
        eventName.remove_suffix(kOnce.size());
    // Empty entries are skipped because the name "_once" is cut to nothing and would match them.
    return std::ranges::any_of(eventNames,
                               [&](const auto& entry) { return !entry.empty() && Matches(entry, eventName); });
}

void EventNameContainerSO::TestContains()
{
    if (ContainsEvent(testActualEvent))
        Log::Message("Contains: True", Colors::lightGreen);
    else
        Log::Message("Contains: False", Colors::lightRed);
}

void EventNameContainerSO::Fields(engine::FieldVisitor& f)
{
    f("eventNames", eventNames);
    f("testActualEvent", testActualEvent);
    f.Method("TestContains", this, &EventNameContainerSO::TestContains);
}

} // namespace RuvuDiverAnalytics
