#pragma once

#include "game/core/MonoSingleton.h"
#include "game/seasons/halloween/HalloweenPanelBars.h"
#include "game/seasons/halloween/HalloweenTag.h"

#include <string>
#include <vector>

namespace engine {
class Button;
class Camera;
class UiRect;
} // namespace engine

namespace VidorudIvode {

class AnimationsController;
class HalloweenCollectableController;
class HalloweenDeliveryController;
class PositionRecorder;

/// The ghost hunt of one scene. The collected ids are saved, and quest progress follows from their number.
/// Out of season, and in the homes, it removes itself and the ghosts.
class HalloweenManager final : public MonoSingleton<HalloweenManager>, public HalloweenTag {
public:
    static constexpr int HALLOWEEN_UPDATE_VERSION = 12;
    static constexpr const char* HALLOWEEN_COLLECTIBLES = "halloween_collectibles";
    static constexpr const char* HALLOWEEN_PANEL_SHOWN = "halloween_panel_shown";
    static constexpr char SEPARATOR_SYMBOL = ',';
    static constexpr size_t TOTAL_COLLECTABLES = 155; // in all locations together

    bool IsCollected(const std::string& fullId);
    /// At the tap. The ghost counts on the panel only with IncreaseCollectedCount, when it has flown there.
    void AddCollectableIdToSaveData(const std::string& fullId);
    void IncreaseCollectedCount();

    /// A ghost of the interface, over that point of the world.
    AnimationsController& CreateUISkeleton(engine::Vec3 worldPosition) const;
    engine::Vec3 UIFlyTargetPos() const;

    // For developers.
    void CompleteQuest();
    void ResetMinigame();
    void ResetMinigameThisScene();

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;
    void Destroyed() override;

private:
    static bool IsHuntOn();
    void Initialize();
    void FindCollectables();
    void CheckCollectables();
    void LoadCollectedIDs();
    void SaveCollectedIDs() const;

    void UpdateQuestInfo();
    void UpdatePanelInfo(int currentAmount, size_t questIndex, bool animateCount, bool animateBar);
    engine::Routine OnQuestComplete();
    engine::Routine DeliverOwedRewards();
    engine::Routine DeliverReward(size_t questIndex);
    void OnDeliveriesFinished();

    void OnPanelToggle() { SetPanelShown(!isFullPanelShown, true); }
    void SetPanelShown(bool shown, bool animate);
    bool IsPanelAnimating() const;
    void FitPoseCategories() const;

    std::vector<HalloweenQuest> quests;
    engine::Ref<HalloweenFillBarController> fillBarController;
    engine::Ref<HalloweenCountBarController> countBarController;
    engine::Ref<engine::Button> stateButton;
    engine::Ref<PositionRecorder> panelAnimation; // the target pose is the open one
    engine::Ref<PositionRecorder> arrowAnimation;
    engine::Ref<engine::UiRect> poseCategories; // a row of the pose panel, with its pivot in the middle
    engine::Ref<engine::UiRect> settingsButton;
    engine::Ref<engine::Camera> mainCamera;
    engine::Ref<engine::Object> uiElementsParent;
    engine::Ref<engine::Object> uiElementTargetPos;
    engine::Ref<AnimationsController> uiSkeletonPrefab;
    engine::Ref<HalloweenDeliveryController> deliveryBatPrefab;
    std::vector<engine::Ref<HalloweenCollectableController>> collectables; // if empty: all of the scene

    float poseCategoriesX = 0; // outside the season
    bool initialized = false;
    bool isFullPanelShown = false;
    bool isAnimatingDelivery = false;
    size_t currentQuestIndex = 0;   // the first unfinished quest
    int currentCollectedAmount = 0; // towards that quest
    std::vector<std::string> collectedIds;
};

} // namespace VidorudIvode
