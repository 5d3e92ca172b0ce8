/*
 * Decides which links the app accepts, from a configuration grouped by platform. The manager
 * collects a platform's enabled links once and then tests incoming links against them.
 */
#include "services/deeplinking/DeepLinkConfigObject.h"

#include "engine/reflection/Fields.h"
#include "services/base/TextUtils.h"
#include "services/deeplinking/Uri.h"

#include <algorithm>
#include <iterator>

namespace Kivorra::DeepLinking {

bool DeepLinkData::Matches(const Uri& link) const
{
    return TextUtils::ToLower(scheme) == link.scheme && TextUtils::ToLower(authority) == link.authority &&
           Uri::TrimRoute(route) == link.Route();
}

void DeepLinkData::Fields(engine::FieldVisitor& f)
{
    f("enabled", enabled);
    f("scheme", scheme);
    f("authority", authority);
    f("route", route);
}

void PlatformDeepLinkData::Fields(engine::FieldVisitor& f)
{
    f("enabled", enabled);
    f("platform", platform);
    f("deep_links", deep_links);
}

void DeepLinkConfigObject::Fields(engine::FieldVisitor& f)
{
    f("scheme", scheme);
    f("authority", authority);
    f("platform_deep_link_data", platform_deep_link_data);
}

std::vector<DeepLinkData> DeepLinkConfigObject::EnabledLinks(std::string_view platform) const
{
    std::vector<DeepLinkData> links;
    // Both the platform entry and the link itself must be enabled. Several entries for one
    // platform add up, in their configured order.
    for (const PlatformDeepLinkData& entry : platform_deep_link_data)
        if (entry.enabled && entry.platform == platform)
            std::ranges::copy_if(entry.deep_links, std::back_inserter(links), &DeepLinkData::enabled);
    return links;
}

} // namespace Kivorra::DeepLinking
