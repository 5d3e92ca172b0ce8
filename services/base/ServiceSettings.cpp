/*
 * Serves the settings from their asset, or from an empty stand-by object when no such asset loads.
 * Get and Override both go through Current, so an override changes the same object that later
 * reads see. The Fields methods tie each member to the name it has in JSON.
 */
#include "services/base/ServiceSettings.h"

#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"

namespace Kivorra {

namespace {

engine::PerRun<ServiceSettings> none;

ServiceSettings& Current()
{
    // The cast gives null for a failed load as well as for an asset of another type, so callers
    // get a valid reference either way.
    auto* settings = dynamic_cast<ServiceSettings*>(engine::Assets::Load("ServiceSettings"));
    return settings ? *settings : *none;
}

} // namespace

const ServiceSettings& ServiceSettings::Get() { return Current(); }

bool ServiceSettings::Override(std::string_view json) { return engine::FromJson(json, Current()); }

void ServiceSettings::Account::Fields(engine::FieldVisitor& f)
{
    f("bundleIds", bundleIds);
    f("bundlePrefix", bundlePrefix);
    f("privacyPolicy", privacyPolicy);
}

void ServiceSettings::Fields(engine::FieldVisitor& f)
{
    f("savedDataErrors", savedDataErrors);
    f("serverTime", serverTime);
    f("appConfig", appConfig);
    f("appConfigSecondary", appConfigSecondary);
    f("analyticsConfig", analyticsConfig);
    f("privacyPolicy", privacyPolicy);
    f("snapshotService", snapshotService);
    f("accounts", accounts);
    f("cipherPassword", cipherPassword);
    f("cipherSalt", cipherSalt);
    f("cipherVector", cipherVector);
    f("consoleDigest", consoleDigest);
}

} // namespace Kivorra
