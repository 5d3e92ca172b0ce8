#pragma once

#include "engine/core/Event.h"
#include "game/core/MonoSingleton.h"
#include "game/items/Forward.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/rewards/RewardsSaveData.h"

namespace RewardsStation {

class RewardsCannon;
class RewardsContainerSO;
class RewardsListHolder;

/// Owns the gift station's record: counts down to the next gift, and makes the box for each shot.
/// The record reaches the disk with the room, which holds the boxes.
class RewardsDataManager final : public VidorudIvode::MonoSingleton<RewardsDataManager> {
public:
    static constexpr const char* SAVE_DATA_KEY = "rewards_station_save_data";
    static constexpr int GIFT_ADD_AMOUNT = 1;

    // From any scene. Each reads the record afresh.
    static float TimeUntilNextGift(); // in seconds; 0 while a gift waits
    static bool HasRewards() { return LoadDataStatic().GiftsLeft > 0; }
    static RewardsSaveData LoadDataStatic();

    /// Event gifts included.
    int GiftsLeft();
    bool HasEventRewards() const { return availableEventGifts > 0; }
    bool GoldenShotAvailable();
    void SetGoldenShotAvailable(bool available);
    void AddGifts(int amount);
    /// Event gifts go first. The last regular gift starts the timer.
    void RemoveGifts(int amount);
    engine::Event<> OnNewGiftsReceived;

    /// Nothing is saved from now until the shot's box is made, so a shot that is cut short costs no gift.
    void BeginShot() { isBoxPending = true; }
    /// Claims the next gift and makes its box, not yet placed. Null if the box has no template.
    VidorudIvode::ItemDraggable* GetAvailableRewardsGift();
    void SaveData() const;

    // For developers.
    void SkipTimer() { timer = 0; }
    static inline engine::PerRun<bool> UnlimitedShots;
    /// Every gift is now the default list's at that position, from 1.
    static void SetTestGiftOrder(int order);
    static void ClearTestGiftOrder();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;
    void Update() override;

private:
    void Initialize();
    void InitTimer();
    void OnTimerFinish();
    void UpdateShotsDisplayBar();
    const RewardsContainerSO& ClaimNextReward();

    engine::Ref<RewardsListHolder> rewardsListHolder;
    engine::Ref<RewardsCannon> cannon;

    RewardsSaveData data;
    bool isInitialized = false;
    bool isBoxPending = false;
    double timer = 0; // seconds left
    int availableEventGifts = 0;
};

/// For developers: a tap ends the wait for the next gift.
class RewardsTestTimeSkip final : public VidorudIvode::ClickActionBase {
protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;
};

} // namespace RewardsStation
