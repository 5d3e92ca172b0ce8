/*
 * Draws the progress of the ghost hunt as a count text, a bar that fills towards the next gift,
 * and gift icons that pop when won. The collected amounts are not stored here: the caller passes
 * them in with each update. GetFillTarget turns a quest index and the amount within that quest
 * into a fraction of the bar, and UpdateFillBar shows it at once or through a tween, whose id is
 * kept so that the next update can replace it.
 */
#include "game/seasons/halloween/HalloweenPanelBars.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Object.h"
#include "engine/text/Text.h"
#include "engine/time/Tween.h"
#include "engine/ui/UiImage.h"
#include "game/effects/motion/PendulumEffect.h"

#include <fmt/format.h>

using engine::Ref;
using engine::Tween;

namespace VidorudIvode {
namespace {

void Swing(const std::vector<Ref<PendulumEffect>>& pendulums)
{
    for (const Ref<PendulumEffect>& pendulum : pendulums)
        pendulum->PlayPendulumEffect();
}

} // namespace

void HalloweenQuest::Fields(engine::FieldVisitor& f)
{
    f("CollectCount", CollectCount);
    f("RewardName", RewardName);
    f("FillBarPercentage", FillBarPercentage);
    f("GiftForegroundIcon", GiftForegroundIcon);
    f("GiftBackgroundIcon", GiftBackgroundIcon);
    f("GiftIconPendulumAnimations", GiftIconPendulumAnimations);
}

void HalloweenCountBarController::Fields(engine::FieldVisitor& f)
{
    f("countText", countText);
    f("ghostIconPendulumAnimations", ghostIconPendulumAnimations);
}

void HalloweenCountBarController::UpdateCountBarText(int currentAmount, int neededAmount, bool animateGhost)
{
    std::string text = fmt::format("{0}/{1}", currentAmount, neededAmount);
    // An unchanged text ends the call here, so repeated updates with the same numbers do not swing
    // the ghost.
    if (text == countText->GetText())
        return;
    countText->SetText(std::move(text));
    if (animateGhost)
        Swing(ghostIconPendulumAnimations);
}

void HalloweenFillBarController::Fields(engine::FieldVisitor& f)
{
    f("collectedGiftSprite", collectedGiftSprite);
    f("fillBarImage", fillBarImage);
    f("fillDuration", fillDuration);
    f("iconScaleDuration", iconScaleDuration);
    f("iconScaleCurve", iconScaleCurve);
}

float HalloweenFillBarController::GetFillTarget(const std::vector<HalloweenQuest>& quests, size_t questIndex,
                                                int currentAmount) const
{
    // Past the last quest the bar is full.
    if (questIndex >= quests.size())
        return 1;
    const HalloweenQuest& quest = quests[questIndex];
    // This also catches a CollectCount of 0, so the division below is not reached with it.
    if (currentAmount >= quest.CollectCount)
        return quest.FillBarPercentage;
    // Half an icon as a fraction of the bar, which keeps the fill from hiding under a gift. With a
    // bar 700 wide it is 70 / 700 / 2 = 0.05. Between gifts at 0.3 and 0.6 the fill then runs from
    // 0.35 to 0.55, so 5 of 10 ghosts give 0.45, and the tenth jumps to 0.6.
    const float halfIcon = ICON_WIDTH / fillBarImage->LocalBounds().Width() / 2;
    const float start = questIndex == 0 ? 0 : quests[questIndex - 1].FillBarPercentage + halfIcon;
    return engine::Lerp(start, quest.FillBarPercentage - halfIcon,
                        static_cast<float>(currentAmount) / static_cast<float>(quest.CollectCount));
}

void HalloweenFillBarController::UpdateFillBar(const std::vector<HalloweenQuest>& quests, size_t questIndex,
                                               int currentAmount, bool animate)
{
    const float target = GetFillTarget(quests, questIndex, currentAmount);
    const auto show = [this](float amount) { fillBarImage->SetAmount(amount); };
    // Needed without animation too, or an older tween would go on and overwrite the amount set
    // here.
    Tween::Cancel(fillTweenId);
    if (animate)
        fillTweenId = Tween::Value(*this, fillBarImage->Amount(), target, fillDuration, show);
    else
        show(target);
}

void HalloweenFillBarController::UpdateGiftIcon(const HalloweenQuest& quest, bool animate)
{
    quest.GiftForegroundIcon->SetSprite(collectedGiftSprite.Get());
    if (!animate)
        return;
    Swing(quest.GiftIconPendulumAnimations);
    Pop(*quest.GiftForegroundIcon);
    Pop(*quest.GiftBackgroundIcon);
}

void HalloweenFillBarController::Pop(engine::UiImage& icon)
{
    Tween::Value(icon, 0.0f, 1.0f, iconScaleDuration, [&icon, curve = iconScaleCurve](float time) {
        const float scale = curve.At(time);
        icon.GetTransform().SetLocalScale({scale, scale, 1});
    });
}

} // namespace VidorudIvode
