#pragma once

#include "services/devtools/checks/IntegrationTest.h"

// The checks that run in every app, whatever the data file lists.
namespace Kivorra {

/// The ad networks and the consent library of the build are allowed for the publisher account.
class CompliantIntegrationTest final : public IntegrationTest {
public:
    CompliantIntegrationTest() : IntegrationTest("Compliant Test") {}
    Results TestIntegration() override;
};

/// The build has the analytics packages that every app should have, and none that a kids' game must not.
class DefaultPackagesIntegrationTest final : public IntegrationTest {
public:
    DefaultPackagesIntegrationTest() : IntegrationTest("Default Packages Test") {}
    Results TestIntegration() override;
};

/// The remote configuration gives every ad location an enabled ad.
class AdServicesIntegrationTest final : public IntegrationTest {
public:
    AdServicesIntegrationTest() : IntegrationTest("Ad Services Test") {}
    Results TestIntegration() override;

private:
    Results locationRows; // made once: the configuration does not change during a run
};

/// Only Marrowby games may use the advertising id.
class AdvertisingIDIntegrationTest final : public IntegrationTest {
public:
    AdvertisingIDIntegrationTest() : IntegrationTest("Advertising ID Test") {}
    Results TestIntegration() override;
};

class AndroidApiLevelTest final : public IntegrationTest {
public:
    AndroidApiLevelTest() : IntegrationTest("Android API Level Test") {}
    /// A single row.
    Results TestIntegration() override;
};

} // namespace Kivorra
