/*
 * Registers a version entry with the debug console, and passes its integration test if the first
 * entry of kBuildScenes is the intro.
 */
#include "game/scenes/KivorraIntro.h"

#include "game/scenes/BuildScenes.h"
#include "services/devtools/DebugConsole.h"

void KivorraIntroSpineV42PackageVersions::OnPackageVersionAdd()
{
    using namespace std::chrono_literals;
    Kivorra::DebugConsole::AddSDKVersion({{"Kivorra Intro Spine V4.2", "1.1.2", 2025y / 3 / 12}});
}

Kivorra::IntegrationTest::Result Kivorra::KivorraIntroTest::CheckIfPackagesWereAdded()
{
    return VidorudIvode::kBuildScenes[0] == "Kivorra_Intro" ? Result::Succeeded : Result::Failed;
}
