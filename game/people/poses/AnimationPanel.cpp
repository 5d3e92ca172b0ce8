/*
 * Shows a list of animations as pages of up to ten on a fixed row of buttons. ShowAnimations
 * stores the list and the avatar and starts at the first page; swipes and the page dots go through
 * OpenPageByIndex. Both paths end in ShowPage, which refills the same buttons from the slice that
 * currentPage selects and fits the row's width to their number. Opening, hiding and page turns
 * share one width tween, so a later resize replaces an earlier one.
 */
#include "game/people/poses/AnimationPanel.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "engine/ui/UiRect.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/people/poses/AnalyticsAnimationSelection.h"
#include "game/people/poses/AnimationSelectionButton.h"
#include "game/people/poses/PagesController.h"

#include <algorithm>
#include <cmath>

using engine::Ref;
using engine::Tween;
using engine::Vec2;

namespace InfluencerMode {

namespace {

// A drag has to go further than this: one of exactly 50 turns no page.
constexpr float kSwipePixels = 50;
constexpr float kOpenSecondsPerButton = 0.08f;
constexpr float kShortestOpening = 0.2f;

} // namespace

void AnimationPanel::Fields(engine::FieldVisitor& f)
{
    f("contentRectTransform", contentRectTransform);
    f("animationWidth", animationWidth);
    f("offset", offset);
    f("animationButtons", animationButtons);
    f("pagesController", pagesController);
    f.Getter("CurrentPage", this, &AnimationPanel::CurrentPage);
}

void AnimationPanel::Created() { pagesController->OnPageClicked.Add(this, &AnimationPanel::OpenPageByIndex); }

// The sets ignore order, so the same animations in another order look the same. The count still
// tells apart lists that differ only by duplicates, which the sets would merge.
AnimationPanel::Look AnimationPanel::Look::Of(const Animations& list)
{
    Look look{.count = list.size()};
    for (const auto& animation : list) {
        look.animationIDs.insert(animation->AnimationID());
        if (animation->Icon())
            look.iconNames.emplace(animation->IconName());
    }
    return look;
}

void AnimationPanel::ShowAnimations(const Animations& list, VidorudIvode::SavableAvatar& avatar, bool onHandsSwitch,
                                    bool isSameCategory)
{
    Look look = Look::Of(list);
    // With another avatar the same look does not return early: the buttons must be bound to the
    // new avatar, but they are refilled without the appearing animation.
    const bool isSame = isSameCategory && look == shown;
    if (isSame && savableAvatar == &avatar)
        return;
    animations = list;
    shown = std::move(look);
    savableAvatar = avatar;
    currentPage = 0;
    ShowPage(!onHandsSwitch && !isSame);
}

void AnimationPanel::UpdateSelectedAnimations()
{
    for (const auto& button : animationButtons)
        button->UpdateSelectedSprite();
}

// Pages

int AnimationPanel::PageCount() const
{
    // Rounds up: 23 animations give (23 + 9) / 10 = 3 pages, 20 give 2, and an empty list gives 0.
    return (static_cast<int>(animations.size()) + ANIMATIONS_PER_PAGE - 1) / ANIMATIONS_PER_PAGE;
}

int AnimationPanel::CountOnPage() const
{
    // The last page may be short: on page 2 of 23 animations, min(23 - 20, 10) = 3 remain.
    return std::min(static_cast<int>(animations.size()) - currentPage * ANIMATIONS_PER_PAGE, ANIMATIONS_PER_PAGE);
}

void AnimationPanel::DragEnd(const engine::PointerEvent& event)
{
    const float moved = event.position.x - event.pressPosition.x;
    if (std::abs(moved) <= kSwipePixels || animations.empty())
        return;
    // Going back adds PageCount() - 1, because the modulo in OpenPageByIndex would keep a negative
    // index negative. With 3 pages, a step back from page 0 gives (0 + 2) % 3 = 2, the last page.
    OpenPageByIndex(currentPage + (moved > 0 ? PageCount() - 1 : 1));
    if (moved < 0)
        RuvuDiverAnalytics::AnalyticsAnimationSelection::SendOpenPageEvent();
}

void AnimationPanel::OpenPageByIndex(int index)
{
    // An empty list has 0 pages, and the modulo below would divide by zero.
    if (animations.empty())
        return;
    currentPage = index % PageCount();
    ShowPage(true);
}

void AnimationPanel::ShowPage(bool animated)
{
    pagesController->UpdatePageIndicators(currentPage, PageCount());
    // Without an avatar the count is 0, so every button is hidden and the avatar is not
    // dereferenced in the loop.
    const int count = savableAvatar ? CountOnPage() : 0;
    for (int i = 0; const auto& button : animationButtons) {
        button->GetObject().SetActive(i < count);
        if (i < count)
            button->InitAnimationSelection(*animations[static_cast<size_t>(currentPage * ANIMATIONS_PER_PAGE + i)],
                                           *savableAvatar);
        ++i;
    }
    ShowButtons(animationButtons, animated);
    UpdateContentSize(count, ENABLE_ANIMATION_DURATION);
}

// Opening and closing

void AnimationPanel::EnablePanel(bool)
{
    for (const auto& button : animationButtons)
        button->MakeInteractable(true);
    GetObject().SetActive(true);
    ShowPage(true);
    const int count = CountOnPage();
    // Replaces the resize that ShowPage has just started with one that suits the row's length: 5
    // buttons ask for 0.4 seconds, while a single one is raised to 0.2. The clamp requires that
    // ENABLE_ANIMATION_DURATION is not below kShortestOpening.
    UpdateContentSize(count, std::clamp(static_cast<float>(count) * kOpenSecondsPerButton, kShortestOpening,
                                        ENABLE_ANIMATION_DURATION));
}

void AnimationPanel::HidePanel(bool animated)
{
    for (const auto& button : animationButtons)
        button->MakeInteractable(false);
    if (animated)
        HideButtons(animationButtons);
    // The object is switched off only when the width has reached 0, or at once when the duration
    // is 0.
    UpdateContentSize(0, animated ? ENABLE_ANIMATION_DURATION : 0, [this] { GetObject().SetActive(false); });
    pagesController->GetObject().SetActive(false);
}

bool AnimationPanel::IsTweeningActive() const { return Tween::IsRunning(widthTweenId); }

/// The row's left edge stays.
void AnimationPanel::UpdateContentSize(int count, float duration, std::function<void()> onEnd)
{
    Tween::Cancel(widthTweenId);
    const auto setWidth = [this](float width) {
        engine::UiRect& rect = *contentRectTransform;
        const Vec2 size = rect.SizeDelta();
        // Growth spreads around the pivot, so the position moves by the pivot's share of it: 100
        // wider at a pivot of 0.5 shifts by 50.
        rect.SetPosition(rect.Position() + Vec2((width - size.x) * rect.Pivot().x, 0));
        rect.SetSizeDelta({width, size.y});
    };
    const float from = contentRectTransform->SizeDelta().x;
    const float to = count > 0 ? static_cast<float>(count) * animationWidth + offset : 0;
    // When there is nothing to animate, the width is set directly and onEnd runs before this
    // method returns.
    if (duration > 0 && from != to) {
        widthTweenId =
            Tween::Value(*this, from, to, duration, setWidth).Ease(engine::Ease::InOutQuad).OnComplete(onEnd);
        return;
    }
    setWidth(to);
    if (onEnd)
        onEnd();
}

} // namespace InfluencerMode
