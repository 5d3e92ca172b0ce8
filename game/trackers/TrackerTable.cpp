/*
 * Describes trackers as data: each row names a hook, a watched reference, a trigger and a report,
 * and TableTracker turns that into a component with no code of its own. The reference is filled
 * through its field name, Validate logs it if missing, and Subscribe gives the trigger a handler
 * that sends the stat. The rows become known to the engine through RegisterTrackerTable, which
 * lists them by name. The hook decides whether events during the restore of saved items, or while
 * the tracker is off, are counted.
 */
#include "game/trackers/TrackerTable.h"

#include "engine/scene/Types.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Stats.h"
#include "game/trackers/TableTracker.h"
#include "game/trackers/Triggers.h"

#include <string>
#include <utility>

namespace VidorudIvode {

using namespace RuvuDiverAnalytics;
using namespace RuvuDiverAnalytics::Stats;
using namespace Triggers;

namespace Trackers {

// Makes one function per category and subcategory. Both are fixed at compile time because a Report
// receives only the stat's name; as reference parameters they need objects with static storage.
template <const Categories::Category& category, const SubCategories::SubCategory& subCategory>
void ReportOnce(std::string statName)
{
    RuvuDiverWrapper::SendOnceEvent({EventNames::PLAYER_BEHAVIOUR, category, subCategory, std::move(statName)});
}
// Watch takes its Report as a template argument, so these pointers must be constants.
constexpr Report ReportDaytime = ReportOnce<Categories::DAYTIME, SubCategories::CHANGED_DAYTIME>;
// For the two boat storage rows, whose secrets are filed under PICNIC_AREA.
constexpr Report ReportPicnicSecret = ReportOnce<Categories::PICNIC_AREA, SubCategories::SECRETS>;
// Both bar reports share a category and differ in the subcategory.
constexpr Report ReportAvatarInBar = ReportOnce<Categories::CHARACTER_SELECTION, SubCategories::CHARACTERS_PLACEMENT>;
constexpr Report ReportItemInBar = ReportOnce<Categories::CHARACTER_SELECTION, SubCategories::ITEMS_PLACEMENT>;

using Hook = AnalyticsTracker::Hook;
// Listens from creation and doesn't ask whether the tracker is on, so events raised while saved
// items are restored are counted too.
template <Literal field, class Trigger, Report report, const char* const& stat>
using FromCreation = TableTracker<Hook::FromCreation, Watch<field, Trigger, report, stat>>;
// Listens only after saved items are restored, so a key put back in its lock by loading isn't
// reported as placed. It goes on reporting while switched off.
template <Literal field, class Trigger, Report report, const char* const& stat>
using FromStart = TableTracker<Hook::FromStart, Watch<field, Trigger, report, stat>>;
// Subscribes at creation but drops events that arrive while the tracker is off; they aren't sent
// later.
template <Literal field, class Trigger, Report report, const char* const& stat>
using WhileEnabled = TableTracker<Hook::WhileEnabled, Watch<field, Trigger, report, stat>>;

// Each row: component name : hook<field of the watched component, trigger, send mode and category, stat>
// clang-format off

// Everywhere
struct AnalyticsChangedDayTime
    : FromCreation<"button", Pressed, ReportDaytime, CHANGED_DAYTIME> {};
struct AnalyticsMusicDiscPlayer
    : WhileEnabled<"discContainer", PlacedByPlayer, ReportFirstUse, PUT_CD_INTO_MUSIC_PLAYER> {};
struct AnalyticsToiletFlush
    : WhileEnabled<"flushClickHandler", Tapped, ReportFirstUse, DRAINED_TOILET_WATER> {};
// Two watches need TableTracker directly, as the short forms take one. Each has its own field and
// report: with the bin missing, drops into the container are still counted.
struct AnalyticsTrashBin : TableTracker<Hook::WhileEnabled,
    Watch<"trashBinController", Emptied, ReportFirstUse, REMOVED_TRASH_FROM_TRASH_BIN_BY_CLICKING>,
    Watch<"container", DroppedIn, ReportRepeatedUse, USED_TRASH_BIN>> {};

// Café
struct AnalyticsCoffeeMachine
    : WhileEnabled<"ingredientReceive", Filled, ReportFirstUse, FILLED_COFFEE_MACHINE> {};
struct AnalyticsCreamOnBun
    : WhileEnabled<"toppingReceive", Topped, ReportRepeatedUse, DECORATED_BUN_WITH_CREAM> {};
// Same field and trigger as AnalyticsCreamOnBun; only the stat differs, so the component chosen in
// content decides which topping is counted.
struct AnalyticsFruitsOnBun
    : WhileEnabled<"toppingReceive", Topped, ReportRepeatedUse, DECORATED_BUN_WITH_FRUITS> {};
struct AnalyticsVentilation
    : WhileEnabled<"clickHandler", Tapped, ReportSecret, BAKERY_OPENED_VENTILATION_HATCH> {};
struct AnalyticsRepairPrinter
    : FromStart<"actionRepairReceiver", Repaired, ReportFirstUse, FIXED_PRINTER> {};
struct AnalyticsFoundHotSauce
    : FromStart<"hotSauceBottle", Dragged, ReportSecret, FOUND_HOT_SAUCE> {};

// Market
struct AnalyticsATM : TableTracker<Hook::FromStart,
    Watch<"moneyPlacementContainer", Placed, ReportFirstUse, ADDED_MONEY_TO_ATM>,
    Watch<"moneySpawnAction", Spawned, ReportFirstUse, TOOK_MONEY_FROM_ATM>> {};
struct AnalyticsFoundATMSafeKey
    : FromStart<"atmSafeKey", Dragged, ReportSecret, FOUND_BELOW_ATM_LOCKER_KEY> {};
struct AnalyticsUnlockedATMSafe
    : FromStart<"safeKeyContainer", Placed, ReportSecret, UNLOCKED_BELOW_ATM_LOCKER> {};
struct AnalyticsFoundFreezerAC
    : FromStart<"stateChanger", Activated, ReportSecret, OPENED_AC_IN_FREEZER_AREA> {};
// The field name is also used by AnalyticsFoundATMSafeKey, but each component holds its own
// reference. The name is the key in content, so renaming it here would leave existing references
// unfilled.
struct AnalyticsFoundSquekyChicken
    : FromStart<"atmSafeKey", Dragged, ReportSecret, TOOK_CHICKEN_FROM_FREEZER_AREA_VENT> {};
struct AnalyticsUnlockRavazoSecurityRoom
    : FromStart<"doorUnlock", CardAccepted, ReportSecret, UNLOCKED_SECURITY_DOORS> {};
struct AnalyticsPrintedSecurityPhoto
    : FromStart<"clickPrintPhoto", Printed, ReportFirstUse, PRINTED_PHOTO_IN_SECURITY_ROOM> {};
struct AnalyticsRavazoSecurityAlarm
    : FromStart<"stateChanger", Activated, ReportFirstUse, TURNED_ON_ALARM_IN_SECURITY_ROOM> {};
struct AnalyticsRavazoSecurityBoard
    : FromStart<"boardContainer", DroppedIn, ReportFirstUse, PLACED_PHOTO_ON_SECURITY_ROOM_BOARD> {};
struct AnalyticsRavazoSecurityDrawer
    : FromStart<"drawerClickHandler", Tapped, ReportFirstUse, OPENED_DRAWER_IN_SECURITY_ROOM> {};

// Salon and gift shop
struct AnalyticsCarChair
    : FromStart<"placementBase", AvatarSeated, ReportRepeatedUse, PLACED_CHARACTER_TO_CAR_CHAIR> {};
struct AnalyticsWashChair
    : FromStart<"placementBase", AvatarSeated, ReportRepeatedUse, PLACED_CHARACTER_TO_HAIR_WASH_CHAIR> {};
struct AnalyticsGlamStorageDoor
    : FromStart<"doorUnlock", CardAccepted, ReportSecret, MAIN_AREA_UNLOCKED_STORAGE_DOORS> {};
struct AnalyticsPlacedPhotoOnPhotoStand
    : FromStart<"container", Placed, ReportRepeatedUse, PLACED_PHOTO_TO_PHOTO_BOOTH_STAND> {};
struct AnalyticsPackingPaper
    : WhileEnabled<"paperRack", PaperChanged, ReportFirstUse, CHANGED_PACKING_PAPER> {};

// School
struct AnalyticsDizerovEzavFireAlarm
    : FromStart<"stateChanger", Activated, ReportFirstUse, PRESSED_ALARM_BUTTON> {};
struct AnalyticsScienceRoomLocker
    : WhileEnabled<"lockController", Unlocked, ReportSecret, SCIENCE_CLASS_UNLOCKED_LOCKER> {};
struct AnalyticsFoundArtsClassKey
    : FromStart<"key", Dragged, ReportSecret, ARTS_CLASS_FOUND_KEY> {};
struct AnalyticsArtsClassLocker
    : FromStart<"safeKeyContainer", PlacedOrRemoved, ReportSecret, ARTS_CLASS_UNLOCKED_LOCKER> {};

// Park
struct AnalyticsWisteriaTree
    : FromStart<"clickHandler", Tapped, ReportSecret, PARK_AREA_CLICKED_ON_WISTERIA_TREE> {};
struct AnalyticsUnlockedParkSafe
    : FromStart<"safeKeyContainer", Placed, ReportSecret, PARK_AREA_SECRET_DOOR_UNLOCKED> {};
struct AnalyticsDraggedPicnicAreaStorageKey
    : FromStart<"selfDragController", Dragged, ReportPicnicSecret, DRAGGED_KEY_FROM_BOAT_STORAGE> {};
struct AnalyticsUnlockedPicnicAreaBoatStorage
    : FromStart<"boatStorageLock", KeyInserted, ReportPicnicSecret, UNLOCKED_BOAT_STORAGE> {};
struct AnalyticsUnlockedSkateparkDrawerWithCode
    : FromStart<"drawerLock", Unlocked, ReportSecret, UNLOCKED_SKATEPARK_DRAWER_WITH_CODE> {};
// A companion to AnalyticsUnlockedSkateparkDrawerWithCode: the trigger, not the field name,
// separates opening by key from opening by code, so each way has its own stat.
struct AnalyticsUnlockedSkateparkDrawerWithKey
    : FromStart<"drawerLock", KeyInserted, ReportSecret, UNLOCKED_SKATEPARK_DRAWER_WITH_KEY> {};

// Hospital and manor
struct AnalyticsUnlockedHospitalFirstFloorSafe
    : FromStart<"lockController", Unlocked, ReportSecret, UNLOCKED_HOSPITAL_FIRST_FLOOR_SAFE> {};
struct AnalyticsFerret
    : FromStart<"selfItem", ItemDragged, ReportSecret, PICKED_UP_FERRET> {};
struct AnalyticsGlimmomanBox
    : FromStart<"selfItem", ItemDragged, ReportSecret, FOUND_GLIMMOMAN_CLOTHES> {};
struct AnalyticsMoonlitManorFirstFloorNumericalSafe
    : FromStart<"lockController", Unlocked, ReportSecret, SOLVED_SAFE_SECRET> {};
// The trigger and field equal those of the numerical safe; only the stat tells the puzzles apart.
struct AnalyticsMoonlitManorFirstFloorSymbolSafe
    : FromStart<"lockController", Unlocked, ReportSecret, SOLVED_LOCKED_DOOR_PUZZLE> {};

// Avatar bar
struct AnalyticCharacterSelectionSlots
    : WhileEnabled<"container", Entering, ReportAvatarInBar, ANY_CHARACTER_PLACED_INSIDE> {};
// The trigger is the same as for AnalyticCharacterSelectionSlots, so these rows don't tell items
// from characters: which component watches a container decides the subcategory and stat.
struct AnalyticsItemsSelection
    : WhileEnabled<"container", Entering, ReportItemInBar, ANY_ITEM_PLACED_INSIDE> {};
// clang-format on

template <class... Rows>
void AddAll(engine::Types& types)
{
    (types.Add<Rows>(), ...);
}

} // namespace Trackers

void RegisterTrackerTable(engine::Types& types)
{
    using namespace Trackers;
    // Each row above needs its name here, since defining the struct alone registers nothing.
    // AddAll calls Add for each name from left to right.
    AddAll<AnalyticsChangedDayTime, AnalyticsMusicDiscPlayer, AnalyticsToiletFlush, AnalyticsTrashBin,
           AnalyticsCoffeeMachine, AnalyticsCreamOnBun, AnalyticsFruitsOnBun, AnalyticsVentilation,
           AnalyticsRepairPrinter, AnalyticsFoundHotSauce, AnalyticsATM, AnalyticsFoundATMSafeKey,
           AnalyticsUnlockedATMSafe, AnalyticsFoundFreezerAC, AnalyticsFoundSquekyChicken,
           AnalyticsUnlockRavazoSecurityRoom, AnalyticsPrintedSecurityPhoto, AnalyticsRavazoSecurityAlarm,
           AnalyticsRavazoSecurityBoard, AnalyticsRavazoSecurityDrawer, AnalyticsCarChair, AnalyticsWashChair,
           AnalyticsGlamStorageDoor, AnalyticsPlacedPhotoOnPhotoStand, AnalyticsPackingPaper,
           AnalyticsDizerovEzavFireAlarm, AnalyticsScienceRoomLocker, AnalyticsFoundArtsClassKey,
           AnalyticsArtsClassLocker, AnalyticsWisteriaTree, AnalyticsUnlockedParkSafe,
           AnalyticsDraggedPicnicAreaStorageKey, AnalyticsUnlockedPicnicAreaBoatStorage,
           AnalyticsUnlockedSkateparkDrawerWithCode, AnalyticsUnlockedSkateparkDrawerWithKey,
           AnalyticsUnlockedHospitalFirstFloorSafe, AnalyticsFerret, AnalyticsGlimmomanBox,
           AnalyticsMoonlitManorFirstFloorNumericalSafe, AnalyticsMoonlitManorFirstFloorSymbolSafe,
           AnalyticCharacterSelectionSlots, AnalyticsItemsSelection>(types);
}

} // namespace VidorudIvode
