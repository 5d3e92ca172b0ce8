#pragma once

#include "engine/reflection/Enum.h"
#include "game/analytics/EventInfo.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/trackers/AnalyticsTracker.h"

#include <optional>
#include <string>

namespace VidorudIvode {

class KeyCardLockerController;
class LockController;

/// A dial locker was opened. The stat is made of the room's prefix and the locker's number.
class AnalyticsLockerUnlock final : public AnalyticsTracker {
public:
    AnalyticsLockerUnlock() : AnalyticsTracker(Hook::WhileEnabled) {}
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void Subscribe() override;
    void OnUnlocked() const;

    engine::Ref<LockController> lockController;
    int lockerNumber = -1; // -1: the stat has no number
};

/// One of the hospital's three card lockers was opened.
class AnalyticsUnlockHospitalFirstFloorLockers final : public AnalyticsTracker {
public:
    AnalyticsUnlockHospitalFirstFloorLockers() : AnalyticsTracker(Hook::FromStart) {}
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void Subscribe() override;

    engine::Ref<KeyCardLockerController> doorUnlock;
    int lockerNumber = 1; // 1 to 3
};

/// A key was put into a keyhole. Content names the stat.
class AnalyticsKeyLockUnlock final : public AnalyticsTracker {
public:
    AnalyticsKeyLockUnlock() : AnalyticsTracker(Hook::FromStart) {}
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void Subscribe() override;

    engine::Ref<ItemsContainer> keyContainer;
    std::string eventLabel;
};

/// The card for a door was picked up.
class AnalyticsDraggedKeyCard final : public AnalyticsTracker {
public:
    ENGINE_NESTED_ENUM(CardType, None, VerurBakery, RavazoSecurity, GlamStorage)

    AnalyticsDraggedKeyCard() : AnalyticsTracker(Hook::WhileEnabled) {}
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void Subscribe() override;

    engine::Ref<DragControllerBase> dragController;
    CardType cardType = CardType::None;
    std::optional<RuvuDiverAnalytics::PlayTimeEventInfo> eventInfo; // holds the play time at the card's creation
};

} // namespace VidorudIvode
