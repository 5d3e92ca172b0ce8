#include "services/deeplinking/DeepLinkingManager.h"

#include "engine/core/PerRun.h"

#include <charconv>
#include <ranges>

namespace Kivorra::DeepLinking {

namespace {

engine::PerRun<std::map<std::string, DeepLinkingManager::Route, std::less<>>> routes;

std::string Unescape(std::string_view text)
{
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        unsigned char code = 0;
        if (text[i] == '%' && i + 2 < text.size() &&
            std::from_chars(text.data() + i + 1, text.data() + i + 3, code, 16).ptr == text.data() + i + 3) {
            plain += static_cast<char>(code);
            i += 2;
        } else {
            plain += text[i];
        }
    }
    return plain;
}

} // namespace

void DeepLinkingManager::RegisterRoute(std::string address, Route route)
{
    (*routes)[std::move(address)] = std::move(route);
}

void DeepLinkingManager::OpenLink(std::string_view link)
{
    const size_t question = std::min(link.find('?'), link.size());
    const auto route = routes->find(link.substr(0, question));
    if (route == routes->end())
        return;
    Parameters parameters;
    for (const auto& part : std::views::split(link.substr(std::min(question + 1, link.size())), '&')) {
        const std::string_view pair(part.begin(), part.end());
        if (const size_t equals = pair.find('='); equals != pair.npos)
            parameters.emplace(pair.substr(0, equals), Unescape(pair.substr(equals + 1)));
    }
    route->second(parameters);
}

} // namespace Kivorra::DeepLinking
