#include "services/deeplinking/DeepLinkingManager.h"

#include "engine/core/PerRun.h"
#include "engine/platform/Web.h"

#include <ranges>

namespace Kivorra::DeepLinking {

namespace {

engine::PerRun<std::map<std::string, DeepLinkingManager::Route, std::less<>>> routes;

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
            parameters.emplace(pair.substr(0, equals), engine::Web::Unescape(pair.substr(equals + 1)));
    }
    route->second(parameters);
}

} // namespace Kivorra::DeepLinking
