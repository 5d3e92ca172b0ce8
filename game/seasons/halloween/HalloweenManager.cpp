/*
 * Runs the ghost hunt of a room, from the collected ghosts to the quests and their rewards. The
 * saved ids are the base of the counts: at start they are shared out to the quests in order, and
 * what is left is the progress of the current one. A tap saves an id and may mark a reward as
 * owed; the ghost's landing raises the count; a met quest starts a routine that opens the panel
 * and sends the bat. While isAnimatingDelivery is set, ghosts are still counted, but the next
 * quest waits.
 */
#include "game/seasons/halloween/HalloweenManager.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/time/Routine.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiRect.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Stats.h"
#include "game/animation/AnimationsController.h"
#include "game/core/records/RecordFiles.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/items/drag/ScrollController.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/ScenesManagement.h"
#include "game/seasons/halloween/HalloweenCollectableController.h"
#include "game/seasons/halloween/HalloweenDeliveryController.h"
#include "services/base/SavedData.h"
#include "services/base/TextUtils.h"

#include <algorithm>
#include <fmt/ranges.h>

using engine::Ref;
using Kivorra::SavedData;
using namespace RuvuDiverAnalytics;

namespace VidorudIvode {
namespace {

constexpr float kBatStartY = 20;
constexpr float kOwedRewardDelay = 1.5f; // until the loading screen has gone

/// 1 from the tap that meets the quest until the room that holds its reward is saved.
std::string OwedRewardKey(size_t questIndex) { return fmt::format("halloween_reward_owed_{}", questIndex); }

bool IsRewardOwed(size_t questIndex) { return RecordFiles::WholeValue(OwedRewardKey(questIndex)) == 1; }

std::string NewGuid()
{
    // A hex digit takes 4 bits, so digits(8) shifts by 64 - 32 = 32 and leaves 32 bits, just
    // enough for its field of eight.
    const auto digits = [](int count) { return engine::Random::Next() >> (64 - 4 * count); };
    return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:012x}", digits(8), digits(4), digits(4), digits(4), digits(12));
}

} // namespace

void HalloweenManager::Fields(engine::FieldVisitor& f)
{
    f("quests", quests);
    f("fillBarController", fillBarController);
    f("countBarController", countBarController);
    f("stateButton", stateButton);
    f("panelAnimation", panelAnimation);
    f("arrowAnimation", arrowAnimation);
    f("poseCategories", poseCategories);
    f("settingsButton", settingsButton);
    f("mainCamera", mainCamera);
    f("uiElementsParent", uiElementsParent);
    f("uiElementTargetPos", uiElementTargetPos);
    f("uiSkeletonPrefab", uiSkeletonPrefab);
    f("deliveryBatPrefab", deliveryBatPrefab);
    f("collectables", collectables);
    f.Shown("isFullPanelShown", isFullPanelShown);
    f.Shown("isAnimatingDelivery", isAnimatingDelivery);
    f.Method("CompleteQuest", this, &HalloweenManager::CompleteQuest);
}

bool HalloweenManager::IsHuntOn()
{
    return ScenesManagement::Instance() &&
           !SceneNamesExtensions::IsHomeAreaScene(ScenesManagement::GetActiveSceneNameEnum()) && IsHalloweenActive() &&
           SeasonalEventManager::AreDecorationsEnabled();
}

void HalloweenManager::Started()
{
    // Comes before the check, because Destroyed removes the ghosts of this list. Otherwise a room
    // without a hunt would keep ghosts that nobody looks after.
    FindCollectables();
    if (!IsHuntOn())
        return engine::Destroy(GetObject());
    if (!mainCamera)
        mainCamera = engine::Camera::Main();
    // The place from the layout, remembered before FitPoseCategories starts to move the
    // categories. They do not go further left than this.
    poseCategoriesX = poseCategories->Position().x;
    stateButton->OnClick.Add(this, &HalloweenManager::OnPanelToggle);
    SetPanelShown(SavedData::GetInt(HALLOWEEN_PANEL_SHOWN) == 1, false);
    Initialize();
}

void HalloweenManager::Destroyed()
{
    MonoSingleton::Destroyed();
    // A scene that is unloading takes its ghosts along. They need removing here when the manager
    // goes alone, as when the hunt is off.
    if (!GetScene().IsLoaded())
        return;
    for (const Ref<HalloweenCollectableController>& ghost : collectables)
        if (ghost)
            engine::Destroy(ghost->GetObject());
}

void HalloweenManager::Initialize()
{
    // The flag is set before the work, because the loading and checking below call IsCollected,
    // which calls this method again. That inner call has to return at once, or the two would call
    // each other without end.
    if (std::exchange(initialized, true))
        return;
    LoadCollectedIDs();
    CheckCollectables();

    currentCollectedAmount = static_cast<int>(collectedIds.size());
    // With quests of 5 and 10 ghosts and 8 saved ids, the first quest takes 5 and the second is
    // current, with 3 of 10.
    for (const HalloweenQuest& quest : quests) {
        if (currentCollectedAmount < quest.CollectCount)
            break;
        fillBarController->UpdateGiftIcon(quest, false);
        currentCollectedAmount -= quest.CollectCount;
        ++currentQuestIndex;
    }
    // With all quests met, the panel shows the last one as full. This needs at least one quest in
    // the list.
    if (currentQuestIndex == quests.size())
        currentCollectedAmount = quests.back().CollectCount;
    UpdatePanelInfo(currentCollectedAmount, std::min(currentQuestIndex, quests.size() - 1), false, false);
    StartRoutine(DeliverOwedRewards());
}

// Ghosts

void HalloweenManager::FindCollectables()
{
    // A list that was filled in beforehand is kept as it is.
    if (!collectables.empty())
        return;
    for (const engine::Object* root : GetScene().Roots())
        for (auto* ghost : root->GetAllInChildren<HalloweenCollectableController>(true))
            collectables.emplace_back(ghost);
}

void HalloweenManager::CheckCollectables()
{
    // Empty entries have to go first, since each ghost is asked for its id below.
    std::erase(collectables, nullptr);
    for (const Ref<HalloweenCollectableController>& ghost : collectables)
        if (IsCollected(ghost->GetFullID()))
            engine::Destroy(ghost->GetObject());
        else
            ghost->Initialize();
}

void HalloweenManager::LoadCollectedIDs()
{
    const std::string version = std::to_string(HALLOWEEN_UPDATE_VERSION);
    const std::string saved = SavedData::GetString(HALLOWEEN_COLLECTIBLES, version);
    // The text holds the version and then the ids. The version is not a ghost and is skipped, as
    // is the empty piece that an empty list leaves after the separator.
    for (const std::string_view token : Kivorra::TextUtils::Split(saved, SEPARATOR_SYMBOL)) {
        if (token.empty() || token == version)
            continue;
        // A repeated id would count twice towards the quests, so it is dropped.
        if (std::string id(token); IsCollected(id))
            engine::LogWarning("HalloweenManager: duplicate collectible id {} in saved data", id);
        else
            collectedIds.push_back(std::move(id));
    }
}

void HalloweenManager::SaveCollectedIDs() const
{
    // The separator is a single character without a terminator, so it is passed with its length of
    // 1.
    SavedData::SetString(HALLOWEEN_COLLECTIBLES, fmt::format("{0}{1}{2}", HALLOWEEN_UPDATE_VERSION, SEPARATOR_SYMBOL,
                                                             fmt::join(collectedIds, {&SEPARATOR_SYMBOL, 1})));
}

bool HalloweenManager::IsCollected(const std::string& fullId)
{
    // Whoever asks first, even before Started, gets an answer from loaded ids.
    Initialize();
    return std::ranges::find(collectedIds, fullId) != collectedIds.end();
}

void HalloweenManager::AddCollectableIdToSaveData(const std::string& fullId)
{
    if (IsCollected(fullId))
        return engine::LogError(
            "HalloweenManager: trying to add collected id {} to save data, but there is a matching one in {} scene!",
            fullId, ScenesManagement::GetActiveSceneName());
    collectedIds.push_back(fullId);
    SaveCollectedIDs();

    int needed = 0;
    // The sum runs over all quests, since the ids do too. With quests of 5 and 10, the 5th id
    // marks the first reward and the 15th the second. Only an exact match counts: with "at least",
    // each later ghost would mark delivered rewards as owed again.
    for (size_t index = 0; index < quests.size(); ++index) {
        needed += quests[index].CollectCount;
        if (needed == std::ssize(collectedIds))
            SavedData::SetInt(OwedRewardKey(index), 1);
    }
    if (collectedIds.size() >= TOTAL_COLLECTABLES)
        RuvuDiverWrapper::SendOnceEvent({EventNames::PLAYER_BEHAVIOUR, Categories::HALLOWEE_MINI_GAME,
                                         SubCategories::GHOSTS_COLLECTED, Stats::COLLECTED_ALL_GHOSTS});
}

void HalloweenManager::IncreaseCollectedCount()
{
    // Called at the landing, so this count lags behind collectedIds while ghosts are in the air.
    ++currentCollectedAmount;
    UpdateQuestInfo();
}

AnimationsController& HalloweenManager::CreateUISkeleton(engine::Vec3 worldPosition) const
{
    AnimationsController& copy = engine::Copy(*uiSkeletonPrefab, uiElementsParent.Get());
    // The copy is part of the interface, so it needs the screen position at which the camera shows
    // the ghost.
    copy.GetTransform().SetPosition(mainCamera->WorldToScreen(worldPosition));
    return copy;
}

engine::Vec3 HalloweenManager::UIFlyTargetPos() const { return uiElementTargetPos->GetTransform().Position(); }

// Quests

void HalloweenManager::UpdateQuestInfo()
{
    // During a delivery the count has already gone up, and OnDeliveriesFinished calls this again
    // to show it. Without this check a second bat could start beside the first.
    if (isAnimatingDelivery || currentQuestIndex >= quests.size())
        return;
    if (currentCollectedAmount < quests[currentQuestIndex].CollectCount)
        UpdatePanelInfo(currentCollectedAmount, currentQuestIndex, true, true);
    else
        StartRoutine(OnQuestComplete());
}

void HalloweenManager::UpdatePanelInfo(int currentAmount, size_t questIndex, bool animateCount, bool animateBar)
{
    countBarController->UpdateCountBarText(currentAmount, quests[questIndex].CollectCount, animateCount);
    fillBarController->UpdateFillBar(quests, questIndex, currentAmount, animateBar);
}

engine::Routine HalloweenManager::OnQuestComplete()
{
    isAnimatingDelivery = true;
    // The quest is closed before the first wait, so that ghosts landing meanwhile count for the
    // next one. If 7 were counted and 5 needed, 2 carry over.
    const size_t index = currentQuestIndex++;
    UpdatePanelInfo(quests[index].CollectCount, index, false, true);
    currentCollectedAmount -= quests[index].CollectCount;

    if (!isFullPanelShown) {
        // SetPanelShown ignores calls while the panel moves, hence the first wait. The second lets
        // the panel open fully before the gift icon changes.
        const auto isPanelAtRest = [this] { return !IsPanelAnimating(); };
        co_await engine::Until(isPanelAtRest);
        SetPanelShown(true, true);
        co_await engine::Until(isPanelAtRest);
    }
    fillBarController->UpdateGiftIcon(quests[index], true);
    co_await DeliverReward(index);
    OnDeliveriesFinished();
}

/// For quests that were met in a room that the player left before the bat came.
engine::Routine HalloweenManager::DeliverOwedRewards()
{
    // Only quests that the saved ids already cover are looked at. If none is owed, the routine
    // ends without a wait.
    for (size_t index = 0; index < currentQuestIndex; ++index) {
        if (!IsRewardOwed(index))
            continue;
        // Set before the waits, so that a quest met in the meantime does not start its own
        // delivery.
        isAnimatingDelivery = true;
        co_await engine::Until([] { return SavableItemsManager::OnItemsLoaded().HasFired(); });
        co_await engine::Seconds(kOwedRewardDelay);
        co_await DeliverReward(index);
    }
    // The flag doubles as the sign that something was owed; otherwise there is nothing to finish.
    if (isAnimatingDelivery)
        OnDeliveriesFinished();
}

/// Returns when the bat has dropped the reward.
engine::Routine HalloweenManager::DeliverReward(size_t questIndex)
{
    // The bat makes the reward within its call, so the items have to be there first. The checks
    // come after this wait, because the player may start to leave during it. The mark then stays,
    // and a later room's DeliverOwedRewards tries again.
    co_await SavableItemLoader::WaitForItems();
    // A room that is being left may be saved already, and would lose the reward.
    if (!IsRewardOwed(questIndex) || ScenesManagement::Instance()->IsLoading() || engine::Scenes::IsChanging())
        co_return;

    const Ref<HalloweenDeliveryController> bat = engine::Copy(*deliveryBatPrefab);
    // The bat keeps this x for its drop spot, so the reward comes down near the middle of the
    // view. The height of the spot is its own choice.
    bat->GetTransform().SetPosition({mainCamera->GetTransform().Position().x, kBatStartY});
    if (!bat->DeliverReward(quests[questIndex].RewardName))
        co_return;
    // Cleared only once the reward exists. If the bat could not make it, it stays owed.
    RecordFiles::SetValue(OwedRewardKey(questIndex), "0");
    RuvuDiverWrapper::SendIntervalEvent({EventNames::PLAYER_BEHAVIOUR, Categories::HALLOWEE_MINI_GAME,
                                         SubCategories::GIFTS_RECEIVED, Stats::RECEIVED_GIFTS_PREFIX},
                                        Intervals::INTERVAL_1, Limits::LIMIT_25);

    const Ref<ScrollController> scroll = ScrollController::Instance();
    if (scroll)
        scroll->SetBlockScrolling(true);
    // The bat is done for this routine when it lets go, not when it has flown off. A bat that was
    // destroyed also ends the wait, so that scrolling does not stay blocked.
    co_await engine::Until([bat] { return !bat || !bat->IsCarrying(); });
    if (scroll)
        scroll->SetBlockScrolling(false);
}

/// Ghosts that were caught meanwhile count now.
void HalloweenManager::OnDeliveriesFinished()
{
    // Has to be cleared before the update, which would otherwise return at once. If enough ghosts
    // were caught meanwhile, the next delivery starts from here.
    isAnimatingDelivery = false;
    UpdateQuestInfo();
}

// The panel

bool HalloweenManager::IsPanelAnimating() const { return panelAnimation->IsAnimating(); }

void HalloweenManager::SetPanelShown(bool shown, bool animate)
{
    // A call during the motion is dropped, not queued, so that the flag, the saved value and both
    // animations stay in step.
    if (IsPanelAnimating())
        return;
    isFullPanelShown = shown;
    SavedData::SetInt(HALLOWEEN_PANEL_SHOWN, shown ? 1 : 0);
    panelAnimation->MoveTo(shown, animate);
    arrowAnimation->MoveTo(shown, animate);
}

/// The open panel would cover the buttons of the pose panel.
void HalloweenManager::Update()
{
    const auto* poses = InfluencerMode::InfluencerModeController::Instance();
    if (!poses || !poses->IsInfluencerModeActive())
        return;
    FitPoseCategories();
    // During a delivery the panel stays open. As this runs each frame, a call that SetPanelShown
    // drops is simply made again.
    if (isFullPanelShown && !isAnimatingDelivery)
        SetPanelShown(false, true);
}

/// The pose panel's categories keep clear of the counter, also in a narrow window: they move to the right, and shrink
/// where they would end behind the settings button.
void HalloweenManager::FitPoseCategories() const
{
    // Corners and transform positions are in pixels, sizes and offsets in interface units, so the
    // former are divided by the scale.
    const float pixels = engine::Screen::InterfaceScale();
    const float begin = stateButton->Get<engine::UiRect>()->WorldCorners()[2].x / pixels;
    const float end = settingsButton->WorldCorners()[0].x / pixels;
    const float width = poseCategories->Size().x;
    // With a gap from 200 to 800 and a width of 1000, the scale is 0.6 and the centre goes to 200
    // + 300 = 500, which fills the gap exactly. A width of 400 keeps its full size.
    const float scale = std::min(1.0f, (end - begin) / width);

    const engine::Vec2 place = poseCategories->Position();
    // What remains without the panel's own offset. It does not change when the panel is moved, so
    // running this every frame does not make the panel drift.
    const float anchor = poseCategories->GetTransform().Position().x / pixels - place.x;
    poseCategories->SetPosition({std::max(poseCategoriesX, begin + width * scale / 2 - anchor), place.y});
    poseCategories->GetTransform().SetLocalScale({scale, scale, 1});
}

// For developers

void HalloweenManager::CompleteQuest()
{
    if (currentQuestIndex >= quests.size())
        return engine::LogWarning("HalloweenManager: all quests already completed!");
    // Made-up ids fill the gap: at 3 of 10, seven are added. They go the same way as real ones, so
    // the last one marks the reward as owed.
    for (; currentCollectedAmount < quests[currentQuestIndex].CollectCount; ++currentCollectedAmount)
        AddCollectableIdToSaveData(NewGuid());
    UpdateQuestInfo();
}

void HalloweenManager::ResetMinigame()
{
    SavedData::DeleteKey(HALLOWEEN_COLLECTIBLES);
    collectedIds.clear();
    // The progress in this object is left alone: the reloaded scene's manager works it out anew
    // from the saved ids.
    ScenesManagement::Instance()->LoadScene(ScenesManagement::GetActiveSceneName());
}

void HalloweenManager::ResetMinigameThisScene()
{
    const std::string& scene = ScenesManagement::GetActiveSceneName();
    // Works because GetFullID puts the scene name first. Ids made up by CompleteQuest carry no
    // scene name and stay.
    std::erase_if(collectedIds, [&](const std::string& id) { return id.starts_with(scene); });
    SaveCollectedIDs();
    ScenesManagement::Instance()->LoadScene(scene);
}

} // namespace VidorudIvode
