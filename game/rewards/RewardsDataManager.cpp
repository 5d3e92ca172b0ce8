/*
 * Runs the gift station's record from the countdown to the finished box. Initialize loads the
 * record once, on the first call that needs it; after that the copy in memory is the one that
 * changes, and SaveData writes it back whole. When the countdown ends, a regular gift is added,
 * and using up the last one starts the next countdown. Event gifts are counted apart, from the
 * claimed ids, and do not stop the timer. During a shot SaveData writes nothing until
 * GetAvailableRewardsGift has made the box, so the spent gift, the claim and the box belong
 * together.
 */
#include "game/rewards/RewardsDataManager.h"

#include "engine/reflection/Records.h"
#include "engine/time/Time.h"
#include "game/core/ServerTimeWrapper.h"
#include "game/core/log/Log.h"
#include "game/core/records/RecordFiles.h"
#include "game/items/ItemDraggable.h"
#include "game/rewards/RewardsCannon.h"
#include "game/rewards/RewardsGiftboxController.h"
#include "game/rewards/RewardsListHolder.h"
#include "game/rewards/RewardsTimerBar.h"

#include <algorithm>
#include <optional>

using namespace VidorudIvode;

namespace RewardsStation {
namespace {

// How far the cached time may be off for Update to go on counting without server time.
constexpr int kAllowedDriftMinutes = 5;
constexpr float kFullTimer = RewardsSaveData::DEFAULT_TIMER_VALUE;

// Empty in normal play; a value makes ClaimNextReward take that position of the default list.
engine::PerRun<std::optional<int>> spawnOrder;

} // namespace

void RewardsDataManager::Fields(engine::FieldVisitor& f)
{
    f("rewardsListHolder", rewardsListHolder);
    f("cannon", cannon);
    f("OnNewGiftsReceived", OnNewGiftsReceived);
    f.Shown("timer", timer);
    f.Method("GiftsLeft", this, &RewardsDataManager::GiftsLeft);
    f.Method("SkipTimer", this, &RewardsDataManager::SkipTimer);
}

void RewardsDataManager::Validate()
{
    // The repeat index must lie inside the list, so equal numbers are an error too: index 4 needs
    // at least 5 rewards.
    if (rewardsListHolder && rewardsListHolder->HasDefaultRewards() &&
        rewardsListHolder->DefaultRewards().size() <= RewardsSaveData::REPEAT_GIFTS_FROM_INDEX)
        engine::LogError("REPEAT_GIFTS_FROM_INDEX cannot be higher than rewards list length!");
}

void RewardsDataManager::Created()
{
    MonoSingleton::Created();
    // A second instance must not load the record or touch the bar.
    if (Instance() != this)
        return;
    Initialize();
    UpdateShotsDisplayBar();
}

void RewardsDataManager::Started()
{
    // The time left was first worked out in Initialize, perhaps without server time, so it is
    // worked out again.
    ServerTimeWrapper::OnServerTimeReady().Subscribe(this, &RewardsDataManager::InitTimer);
}

// The record

RewardsSaveData RewardsDataManager::LoadDataStatic()
{
    RewardsSaveData record;
    // A missing or unreadable record becomes a new one whose wait starts now.
    if (!engine::FromJson(RecordFiles::Value(SAVE_DATA_KEY), record))
        record.MarkTimerStartTime();
    record.GiftsLeft = std::max(record.GiftsLeft, 0);
    if (record.GiftsLeft == 0 && record.MendTimerStartTime()) // saved, or every visit would start the wait again
        RecordFiles::SetValue(SAVE_DATA_KEY, engine::ToJson(record));
    return record;
}

void RewardsDataManager::SaveData() const
{
    // A skipped save is not made up for by itself; the next one writes the whole record, with the
    // changes made in between.
    if (!isBoxPending)
        RecordFiles::SetValue(SAVE_DATA_KEY, engine::ToJson(data));
}

void RewardsDataManager::Initialize()
{
    // The flag is set before the work, because InitTimer can lead through OnTimerFinish and
    // GiftsLeft back to this method.
    if (std::exchange(isInitialized, true))
        return;
    data = LoadDataStatic();
    availableEventGifts = rewardsListHolder->GetUnclaimedEventGiftboxCount(data.ClaimedRewardsIds);
    InitTimer();
}

bool RewardsDataManager::GoldenShotAvailable()
{
    Initialize();
    return data.GoldenShotAvailable;
}

void RewardsDataManager::SetGoldenShotAvailable(bool available)
{
    Initialize();
    // Changes memory only; it reaches the record with the next SaveData.
    data.GoldenShotAvailable = available;
}

// The timer

float RewardsDataManager::TimeUntilNextGift()
{
    const RewardsSaveData record = LoadDataStatic();
    // Where no list holder exists, event rewards are left out and the record alone decides.
    const auto* lists = RewardsListHolder::Instance();
    if (record.GiftsLeft > 0 || (lists && lists->HasUnclaimedEventReward(record.ClaimedRewardsIds)))
        return 0;
    return std::max(record.CalculateTimeLeft(), 0.0f);
}

void RewardsDataManager::InitTimer()
{
    if (data.GiftsLeft == 0 && data.MendTimerStartTime()) // server time may have come after the record
        SaveData();
    // Waiting gifts hold the timer at its full length. If the wait ran out while the player was
    // away, one gift is added, however long ago that was.
    timer = data.GiftsLeft > 0 ? kFullTimer : data.CalculateTimeLeft();
    if (timer <= 0)
        OnTimerFinish();
}

void RewardsDataManager::Update()
{
    if (!ServerTimeWrapper::IsServerTimeReady() && !ServerTimeWrapper::IsCachedTimeReliable(kAllowedDriftMinutes))
        return cannon->TimerBar().ShowNoInternetText();
    UpdateShotsDisplayBar();
    // Tests regular gifts only: with 2 event gifts and no regular one, the bar shows 2 while the
    // countdown goes on.
    if (data.GiftsLeft > 0)
        return;
    timer -= engine::Time::Delta();
    if (timer <= 0)
        OnTimerFinish();
}

void RewardsDataManager::OnTimerFinish()
{
    timer = kFullTimer;
    // Set before AddGifts, which saves the record.
    data.GoldenShotAvailable = true;
    AddGifts(GIFT_ADD_AMOUNT);
    UpdateShotsDisplayBar();
}

void RewardsDataManager::UpdateShotsDisplayBar()
{
    if (const int gifts = GiftsLeft(); gifts > 0)
        cannon->TimerBar().ShowGiftsLeft(gifts);
    else
        cannon->TimerBar().ShowTimer(timer, data.TimerFullDuration);
}

// Gifts

int RewardsDataManager::GiftsLeft()
{
    Initialize();
    return data.GiftsLeft + availableEventGifts;
}

void RewardsDataManager::AddGifts(int amount)
{
    data.GiftsLeft += amount;
    // Listeners run before the save, so what they change in the record is written too.
    OnNewGiftsReceived();
    SaveData();
}

void RewardsDataManager::RemoveGifts(int amount)
{
    if (*UnlimitedShots)
        return;
    // Nothing is saved here, as the event count is not in the record but is worked out from the
    // claimed ids on loading.
    if (availableEventGifts > 0) {
        --availableEventGifts;
    } else {
        data.GiftsLeft -= amount;
        // Going from 2 gifts to 1 leaves the timer alone; going from 1 to 0 starts a full wait and
        // brings back the golden shot.
        if (data.GiftsLeft < 1) {
            timer = data.TimerFullDuration = kFullTimer;
            data.GoldenShotAvailable = true;
            data.MarkTimerStartTime();
        }
        SaveData();
    }
    UpdateShotsDisplayBar();
}

/// Once all gifts are claimed, the default list repeats.
const RewardsContainerSO& RewardsDataManager::ClaimNextReward()
{
    if (const auto* container = *spawnOrder ? rewardsListHolder->GetDefaultRewardByOrder(**spawnOrder)
                                            : rewardsListHolder->GetNewReward(data.ClaimedRewardsIds)) {
        data.ClaimedRewardsIds.push_back(container->Id());
        return *container;
    }
    const auto& defaultRewards = rewardsListHolder->DefaultRewards();
    // With 10 rewards, index 9 returns the last and stores 10; the next call finds 10 out of range
    // and goes back to the repeat start. An unset index of 0 starts there as well.
    if (data.RepeatedGiftIndex < 1 || data.RepeatedGiftIndex >= std::ssize(defaultRewards))
        data.RepeatedGiftIndex = RewardsSaveData::REPEAT_GIFTS_FROM_INDEX;
    Log::MessageFormat(LogArea::RewardsArea, "All rewards were already claimed, using repeatedGiftIndex: {0}",
                       data.RepeatedGiftIndex);
    return *defaultRewards[static_cast<size_t>(data.RepeatedGiftIndex++)];
}

ItemDraggable* RewardsDataManager::GetAvailableRewardsGift()
{
    // Claims in memory first; the save below stores it once the box exists.
    const RewardsContainerSO& container = ClaimNextReward();
    const ItemDraggable* prefab = container.Giftbox();
    if (!prefab)
        return nullptr;
    ItemDraggable& box = engine::Copy(*prefab);
    box.Get<RewardsGiftboxController>()->AddRewardContainer(container);
    // Has to be cleared before SaveData, which would otherwise write nothing.
    isBoxPending = false;
    SaveData();
    return &box;
}

// For developers

void RewardsDataManager::SetTestGiftOrder(int order) { *spawnOrder = order; }

// Claims follow the player's own record again.
void RewardsDataManager::ClearTestGiftOrder() { spawnOrder->reset(); }

void RewardsTestTimeSkip::ExecuteClickAction()
{
    // Does nothing in a scene without the station. Otherwise the next counting Update sees the
    // timer at its end and adds the gift.
    if (auto* station = RewardsDataManager::Instance())
        station->SkipTimer();
}

} // namespace RewardsStation
