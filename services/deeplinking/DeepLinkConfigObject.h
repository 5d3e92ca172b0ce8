#pragma once

#include "engine/assets/Asset.h"

#include <string>
#include <string_view>
#include <vector>

namespace Kivorra::DeepLinking {

struct Uri;

struct DeepLinkData {
    bool enabled = false;
    std::string scheme;
    std::string authority;
    std::string route;

    /// Scheme and authority match in any case, the route only in its own.
    bool Matches(const Uri& link) const;
    void Fields(engine::FieldVisitor& f);
};

struct PlatformDeepLinkData {
    bool enabled = false;
    std::string platform;
    std::vector<DeepLinkData> deep_links;

    void Fields(engine::FieldVisitor& f);
};

/// Which links the app answers, by platform.
class DeepLinkConfigObject final : public engine::Asset {
public:
    std::vector<DeepLinkData> EnabledLinks(std::string_view platform) const;
    void Fields(engine::FieldVisitor& f) override;

    // For registering the app with the operating system; not read at run time.
    std::string scheme = "quarndl";
    std::string authority = "mylink";

    std::vector<PlatformDeepLinkData> platform_deep_link_data;
};

} // namespace Kivorra::DeepLinking
