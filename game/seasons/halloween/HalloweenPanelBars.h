#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Curve.h"

#include <string>
#include <vector>

namespace engine {
class Sprite;
class Text;
class UiImage;
} // namespace engine

namespace VidorudIvode {

class PendulumEffect;

/// One step of the ghost hunt, and its gift icon on the progress bar.
struct HalloweenQuest {
    int CollectCount = 0; // counted from the end of the previous quest
    std::string RewardName;
    float FillBarPercentage = 0;
    engine::Ref<engine::UiImage> GiftForegroundIcon;
    engine::Ref<engine::UiImage> GiftBackgroundIcon;
    std::vector<engine::Ref<PendulumEffect>> GiftIconPendulumAnimations;

    void Fields(engine::FieldVisitor& f);
};

/// The "3/10" of the panel, beside a ghost that swings when it changes.
class HalloweenCountBarController final : public engine::Component {
public:
    void UpdateCountBarText(int currentAmount, int neededAmount, bool animateGhost);

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Text> countText;
    std::vector<engine::Ref<PendulumEffect>> ghostIconPendulumAnimations;
};

/// The progress bar. Within a quest it runs from just past the previous gift icon to just before the next.
class HalloweenFillBarController final : public engine::Component {
public:
    static constexpr float ICON_WIDTH = 70;

    void UpdateFillBar(const std::vector<HalloweenQuest>& quests, size_t questIndex, int currentAmount, bool animate);
    /// Shows the quest's gift as won.
    void UpdateGiftIcon(const HalloweenQuest& quest, bool animate);

    void Fields(engine::FieldVisitor& f) override;

private:
    float GetFillTarget(const std::vector<HalloweenQuest>& quests, size_t questIndex, int currentAmount) const;
    void Pop(engine::UiImage& icon);

    engine::Ref<engine::Sprite> collectedGiftSprite;
    engine::Ref<engine::UiImage> fillBarImage;
    float fillDuration = 0.5f;
    float iconScaleDuration = 0.5f;
    engine::Curve iconScaleCurve;
    int fillTweenId = -1;
};

} // namespace VidorudIvode
