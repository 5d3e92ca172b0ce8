/*
 * Adds the component types of the developer tools to the type registry that the caller passes in.
 * RegisterDevTools is the only entry point, and it hands the same registry to three local helpers,
 * one for each group. Add is a template that is given the type itself, so a new tool needs both
 * the include of its header and a line in one of the groups.
 */
#include "game/devtools/Register.h"

#include "engine/scene/Types.h"
#include "game/devtools/CheatsInitialization.h"
#include "game/devtools/CheatsManager.h"
#include "game/devtools/FPSCounter.h"
#include "game/devtools/avatars/AvatarDebugManager.h"
#include "game/devtools/avatars/HeightSliderCanvas.h"
#include "game/devtools/avatars/RandomOutfit.h"
#include "game/devtools/avatars/TestAnimationsPlayer.h"
#include "game/devtools/cheats/AvatarCheats.h"
#include "game/devtools/cheats/CheatABTesting.h"
#include "game/devtools/cheats/CheatSeasonalEvent.h"
#include "game/devtools/cheats/CheatToggleUIInvisibleButton.h"
#include "game/devtools/cheats/LogCheats.h"
#include "game/devtools/cheats/RewardCheats.h"
#include "game/devtools/cheats/SceneCheats.h"
#include "game/devtools/cheats/StylingCheats.h"
#include "game/devtools/items/ItemIDOverlay.h"
#include "game/devtools/items/ItemIDOverlayManager.h"
#include "game/devtools/items/ItemPrefabsData.h"
#include "game/devtools/items/SpawnItemByIDManager.h"
#include "game/devtools/levels/GridGroundDebugPlacement.h"
#include "game/devtools/levels/LevelAids.h"
#include "game/devtools/levels/LevelMarkers.h"
#include "game/devtools/levels/SizeTests.h"

namespace VidorudIvode {

namespace {

// CheatButton is listed itself because it can be used without a subclass, with its event wired in
// content. CheatControl and CheatFlagToggle are abstract, so no object can be made of them and
// they are absent.
void RegisterCheats(engine::Types& types)
{
    types.Add<CheatsInitialization>();
    types.Add<CheatsManager>();
    types.Add<ContentCheats>();
    types.Add<CheatButton>();
    types.Add<AdvanceDayCheat>();
    types.Add<CheatABTesting>();
    types.Add<CheatAnimationDebugging>();
    types.Add<CheatCreateNewAvatar>();
    types.Add<CheatDisableGlamRobotSounds>();
    types.Add<CheatEnableIDOverlay>();
    types.Add<CheatEnableLogs>();
    types.Add<CheatEnableSelectedAreaLogs>();
    types.Add<CheatHeightSlider>();
    types.Add<CheatLoadScene>();
    types.Add<CheatLoadSelectedScene>();
    types.Add<CheatSeasonalEvent>();
    types.Add<CheatShowAllStylingPalettes>();
    types.Add<CheatShowNames>();
    types.Add<CheatSkinsDebugging>();
    types.Add<CheatSkipRewardTimer>();
    types.Add<CheatSpawnGiftOrder>();
    types.Add<CheatSwitchAnimationSelectionMode>();
    types.Add<CheatToggleUI>();
    types.Add<CheatToggleUIInvisibleButton>();
    types.Add<CheatUnlimitedShots>();
}

// Holds the frame rate counter along with the avatar and item tools.
void RegisterOverlays(engine::Types& types)
{
    types.Add<FPSCounter>();
    types.Add<AvatarDebug>();
    types.Add<AvatarDebugManager>();
    types.Add<HeightSliderCanvas>();
    types.Add<ItemIDOverlay>();
    types.Add<ItemIDOverlayManager>();
    types.Add<ItemPrefabsData>();
    types.Add<SpawnItemByIDManager>();
}

void RegisterLevelAids(engine::Types& types)
{
    types.Add<RandomOutfit>();
    // The first part is a namespace with the same name as the class, so the qualification is
    // needed here.
    types.Add<TestAnimationsPlayer::TestAnimationsPlayer>();
    types.Add<SwayDebug>();
    types.Add<TargetFramerateController>();
    types.Add<SceneItemsDebug>();
    types.Add<TestAutoSerializeUtil>();
    types.Add<SizeTestController>();
    types.Add<SizeTestGridController>();
    // This type and those below live in nested namespaces, and so are written with their
    // qualifier.
    types.Add<GridGroundSystem::GridGroundDebugPlacement>();
    types.Add<GridGroundSystem::GridGroundGizmos>();
    types.Add<LevelSetupUtility::AreaReferenceImage>();
    types.Add<LevelSetupUtility::AreaReferenceImageItems>();
    types.Add<LevelSetupUtility::AreaReferenceImageStatic>();
}

} // namespace

// The groups share nothing but the registry, and none reads what another has added.
void RegisterDevTools(engine::Types& types)
{
    RegisterCheats(types);
    RegisterOverlays(types);
    RegisterLevelAids(types);
}

} // namespace VidorudIvode
