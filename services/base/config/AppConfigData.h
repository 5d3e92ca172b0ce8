#pragma once

#include "services/base/config/AppConfigSettings.h"

#include <string>
#include <vector>

namespace Kivorra {

struct AppConfigInfo {
    std::string bundle_id;
    std::string title;
    std::string updated;
    std::string updated_readable;
    std::string production_app_id;
    std::string app_id;
    std::string app_version;
    std::string platform;
    std::string country; // as the server resolved it; "XX" for the shipped copy

    void Fields(engine::FieldVisitor& f);
};

/// The remote configuration document. Every key is optional; unknown keys are ignored.
struct AppConfigData {
    AppConfigInfo info;
    std::vector<AppConfigLocation> ads;
    AppConfigSettings settings;
    std::vector<AppConfigAdNetwork> ad_networks;

    void Fields(engine::FieldVisitor& f);
};

} // namespace Kivorra
