#pragma once

#include "services/devtools/PackageVersion.h"
#include "services/devtools/checks/IntegrationTest.h"

/// Reports the version of the intro package, which the maker's games share.
class KivorraIntroSpineV42PackageVersions final : public Kivorra::IOnPackageVersionAdd {
public:
    void OnPackageVersionAdd() override;
};

namespace Kivorra {

/// Checks that the game begins with the intro.
class KivorraIntroTest final : public IntegrationTest {
public:
    KivorraIntroTest() : IntegrationTest("Kivorra Intro Spine v4.2") {}
    Result CheckIfPackagesWereAdded() override;
};

} // namespace Kivorra
