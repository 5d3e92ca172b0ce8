/*
 * Splits link text into a scheme, an authority and a path with query, and reads route and
 * parameters from the latter. Parsing brings scheme and authority into lower case, which later
 * exact comparisons rely on.
 */
#include "services/deeplinking/Uri.h"

#include "services/base/TextUtils.h"

#include <algorithm>
#include <cctype>

namespace Kivorra::DeepLinking {

namespace {

// Empty text fails, which lets callers use front() afterwards. The cast is needed because
// std::isalnum is undefined for negative char values.
bool IsMadeOf(std::string_view text, std::string_view besideLettersAndDigits)
{
    return !text.empty() && std::ranges::all_of(text, [&](char c) {
        return std::isalnum(static_cast<unsigned char>(c)) || besideLettersAndDigits.find(c) != std::string_view::npos;
    });
}

} // namespace

std::optional<Uri> Uri::Parse(std::string_view text)
{
    constexpr std::string_view kAfterScheme = "://";
    text = TextUtils::Trim(text);
    text = text.substr(0, text.find('#'));
    const std::string_view scheme = text.substr(0, text.find(kAfterScheme));
    if (scheme == text || !IsMadeOf(scheme, "+.-") || !std::isalpha(static_cast<unsigned char>(scheme.front())))
        return {};
    text.remove_prefix(scheme.size() + kAfterScheme.size());
    const std::string_view authority = text.substr(0, text.find_first_of("/?"));
    return Uri{TextUtils::ToLower(scheme), TextUtils::ToLower(authority), std::string(text.substr(authority.size()))};
}

std::string_view Uri::TrimRoute(std::string_view route)
{
    route.remove_prefix(std::min(route.find_first_not_of('/'), route.size()));
    // For a route of slashes alone, find_last_not_of returns npos, and adding 1 wraps to 0, giving
    // an empty route.
    return route.substr(0, route.find_last_not_of('/') + 1);
}

// The result is a view into pathAndQuery, valid while this Uri lives unchanged.
std::string_view Uri::Route() const
{
    return TrimRoute(std::string_view(pathAndQuery).substr(0, pathAndQuery.find('?')));
}

std::optional<Uri::Query> Uri::ParseQueryString() const
{
    // Turning '?' into '&' makes one split enough: "/open?a=1&b=2" becomes "/open", "a=1" and
    // "b=2".
    const std::string pairs = TextUtils::Replace(pathAndQuery, "?", "&");
    const auto parts = TextUtils::Split(pairs, '&');
    Query query;
    for (size_t i = 1; i < parts.size(); ++i) { // the first is the path
        const std::string_view name = parts[i].substr(0, parts[i].find('='));
        // "a" and "a=" are skipped; "a=b=c" keeps the value "b=c".
        const bool hasValue = parts[i].size() > name.size() + 1;
        if (!hasValue || !IsMadeOf(name, "_.") || name.front() == '.')
            continue;
        if (!query.emplace(name, parts[i].substr(name.size() + 1)).second)
            return {};
    }
    return query;
}

} // namespace Kivorra::DeepLinking
