/*
 * Reports opened lockers, used keys and picked-up key cards as secrets. Maps turn the scene,
 * locker number or card type into a stat name; AnalyticsKeyLockUnlock takes its label from content
 * instead. A value with no entry sends nothing: the dial locker looks up its scene at each unlock,
 * while the hospital lockers and key cards are checked once, in Subscribe, and then don't listen
 * at all.
 */
#include "game/trackers/LockTrackers.h"

#include "game/analytics/Discoveries.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Stats.h"
#include "game/core/names/SceneNames.h"
#include "game/puzzles/locks/KeyCardLockerController.h"
#include "game/scenes/ScenesManagement.h"
#include "game/trackers/Triggers.h"

#include <map>

namespace VidorudIvode {

using namespace RuvuDiverAnalytics;

namespace {

// Values are std::string so that a number can be appended. A new scene with dial lockers needs a
// row here, or its lockers stay unreported.
const std::map<SceneNames, std::string> lockerScene = {
    {SceneNames::VerurEvezStaffRoom, Stats::STAFF_ROOM_UNLOCKED_LOCKER_X_PREFIX},
    {SceneNames::DizerovEzavFirstFloor, Stats::FIRST_FLOOR_UNLOCKED_LOCKER_PREFIX},
    {SceneNames::DizerovEzavSecondFloor, Stats::SECOND_FLOOR_UNLOCKED_LOCKER_PREFIX},
    {SceneNames::GlamStorageRoom, Stats::GLAM_STUDIO_STORAGE_UNLOCKED_LOCKER_PREFIX},
    {SceneNames::DizerovEzavStadium, Stats::GLIMMOS_HIGH_STADIUM_UNLOCKED_LOCKER},
    {SceneNames::HospitalSecondFloor, Stats::UNLOCKED_HOSPITAL_SECOND_FLOOR_LOCKER_1},
};

const std::map<int, const char*> kHospitalLockerStats = {
    {1, Stats::UNLOCKED_HOSPITAL_FIRST_FLOOR_LOCKER_1},
    {2, Stats::UNLOCKED_HOSPITAL_FIRST_FLOOR_LOCKER_2},
    {3, Stats::UNLOCKED_HOSPITAL_FIRST_FLOOR_LOCKER_3},
};

using CardType = AnalyticsDraggedKeyCard::CardType;
// None has no entry, so a tracker left at the default never subscribes.
const std::map<CardType, const char*> kCardStats = {
    {CardType::VerurBakery, Stats::DRAGGED_VERUR_BAKERY_KEY_CARD},
    {CardType::RavazoSecurity, Stats::DRAGGED_RAVAZO_SECURITY_KEY_CARD},
    {CardType::GlamStorage, Stats::DRAGGED_GLAM_STORAGE_KEY_CARD},
};

} // namespace

// AnalyticsLockerUnlock

void AnalyticsLockerUnlock::Fields(engine::FieldVisitor& f)
{
    f("lockController", lockController);
    f("lockerNumber", lockerNumber);
}

void AnalyticsLockerUnlock::Validate() { Require(bool(lockController), "lockController"); }

void AnalyticsLockerUnlock::Subscribe()
{
    if (lockController)
        Triggers::Unlocked::Subscribe(*this, *lockController, [this] { OnUnlocked(); });
}

void AnalyticsLockerUnlock::OnUnlocked() const
{
    const auto prefix = lockerScene.find(ScenesManagement::GetActiveSceneNameEnum());
    // With lockerNumber 4 the stat is the scene's prefix followed by "4"; with -1 it is the prefix
    // alone.
    if (prefix != lockerScene.end())
        ReportSecret(prefix->second + (lockerNumber == -1 ? "" : std::to_string(lockerNumber)));
}

// AnalyticsUnlockHospitalFirstFloorLockers

void AnalyticsUnlockHospitalFirstFloorLockers::Fields(engine::FieldVisitor& f)
{
    f("doorUnlock", doorUnlock);
    f("lockerNumber", lockerNumber);
}

void AnalyticsUnlockHospitalFirstFloorLockers::Validate() { Require(bool(doorUnlock), "doorUnlock"); }

void AnalyticsUnlockHospitalFirstFloorLockers::Subscribe()
{
    // The contains check comes first because at() throws for an unknown number. The stat is copied
    // into the handler, so a later change of lockerNumber has no effect.
    if (doorUnlock && kHospitalLockerStats.contains(lockerNumber))
        Listen(doorUnlock->OnUnlocked, [stat = kHospitalLockerStats.at(lockerNumber)] { ReportSecret(stat); });
}

// AnalyticsKeyLockUnlock

void AnalyticsKeyLockUnlock::Fields(engine::FieldVisitor& f)
{
    f("keyContainer", keyContainer);
    f("eventLabel", eventLabel);
}

void AnalyticsKeyLockUnlock::Validate() { Require(bool(keyContainer), "keyContainer"); }

void AnalyticsKeyLockUnlock::Subscribe()
{
    // eventLabel is read when the key is placed, not when subscribing.
    if (keyContainer)
        Triggers::Placed::Subscribe(*this, *keyContainer, [this] { ReportSecret(eventLabel); });
}

// AnalyticsDraggedKeyCard

void AnalyticsDraggedKeyCard::Fields(engine::FieldVisitor& f)
{
    f("dragController", dragController);
    f("cardType", cardType);
}

void AnalyticsDraggedKeyCard::Validate()
{
    Require(bool(dragController), "dragController");
    Require(cardType != CardType::None, "cardType");
}

void AnalyticsDraggedKeyCard::Subscribe()
{
    if (!dragController || !kCardStats.contains(cardType))
        return;
    // Filled before the handler is added, since the handler dereferences the optional. It is built
    // here and not per drag, so each send passes the same info.
    eventInfo.emplace(EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::SECRETS,
                      kCardStats.at(cardType));
    Triggers::Dragged::Subscribe(*this, *dragController, [this] { RuvuDiverWrapper::SendOnceEvent(*eventInfo); });
}

} // namespace VidorudIvode
