/*
 * Lists the keys of the configuration document and of its info block, so that one visit starting
 * at the document reaches the settings, the ads and the networks through their own listings.
 */
#include "services/base/config/AppConfigData.h"

#include "engine/reflection/Fields.h"

namespace Kivorra {

void AppConfigInfo::Fields(engine::FieldVisitor& f)
{
    f("bundle_id", bundle_id);
    f("title", title);
    f("updated", updated);
    f("updated_readable", updated_readable);
    f("production_app_id", production_app_id);
    f("app_id", app_id);
    f("app_version", app_version);
    f("platform", platform);
    // For the shipped copy, AppConfig overwrites this value after reading it.
    f("country", country);
}

void AppConfigData::Fields(engine::FieldVisitor& f)
{
    f("info", info);
    f("ads", ads);
    f("settings", settings);
    f("ad_networks", ad_networks);
}

} // namespace Kivorra
