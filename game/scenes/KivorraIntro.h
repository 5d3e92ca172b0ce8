#pragma once

#include "services/devtools/IntegrationTest.h"
#include "services/devtools/PackageVersion.h"

/// The intro is a package of the maker's, shared by all his games.
class KivorraIntroSpineV42PackageVersions final : public Kivorra::IOnPackageVersionAdd {
public:
    void OnPackageVersionAdd() override;
};

namespace Kivorra {

/// Each of them begins with it.
class KivorraIntroTest final : public IntegrationTest {
public:
    KivorraIntroTest() : IntegrationTest("Kivorra Intro Spine v4.2") {}
    Result CheckIfPackagesWereAdded() const override;
};

} // namespace Kivorra
