/*
 * Draws one edge arrow for an off-screen tag and turns the map when it is tapped. SetupIndicator
 * binds the arrow to a tag, a side and a height; until then Update and PointerClick do nothing.
 * Two opacities work together: Update sets that of the image from the tag's distance, while the
 * intro fade drives that of the whole group, so neither overwrites the other. Switching the arrow
 * off drops its tag, so that a search by tag no longer finds it.
 */
#include "game/hints/NewTagIndicator.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/time/Tween.h"
#include "game/hints/NewTagDisplay.h"
#include "game/map/MapRotationController.h"

#include <algorithm>

using engine::Screen;
using engine::Tween;

namespace VidorudIvode {

void NewTagIndicator::Fields(engine::FieldVisitor& f)
{
    f("indicatorImage", indicatorImage);
    f("rectTransform", rectTransform);
    f("wholeArrow", wholeArrow);
    f("fadeThresholdPixels", fadeThresholdPixels);
    f("minAlpha", minAlpha);
    f("maxAlpha", maxAlpha);
    f("xOffsetFromEdge", xOffsetFromEdge);
    f("leftSprite", leftSprite);
    f("rightSprite", rightSprite);
    f("fadeDuration", fadeDuration);
    f("scrollDuration", scrollDuration);
    f("edgeOffsetNormalized", edgeOffsetNormalized);
    f.Shown("side", side);
    f.Shown("targetScreenY", targetScreenY);
    f.Shown("AssociatedTag", associatedTag);
}

void NewTagIndicator::Validate()
{
    if (!wholeArrow)
        wholeArrow = Get<engine::CanvasGroup>();
}

void NewTagIndicator::SwitchedOn()
{
    IntroManager* intro = IntroManager::Instance();
    if (!intro)
        return;
    intro->OnIntroStateChanged.Add(this, &NewTagIndicator::OnIntroStateChanged);
    // Applies the present state too, since the subscription alone waits for the next change.
    OnIntroStateChanged(intro->State());
}

void NewTagIndicator::SwitchedOff()
{
    associatedTag = nullptr;
    isActive = false;
    if (IntroManager* intro = IntroManager::Instance())
        intro->OnIntroStateChanged.Remove(this, &NewTagIndicator::OnIntroStateChanged);
    Tween::Cancel(fadeTweenId);
}

void NewTagIndicator::OnIntroStateChanged(IntroState state)
{
    isIntroFadedOut = state == IntroState::Intro;
    // Stops a fade still under way, so that two don't write the same alpha; the new one starts
    // from the alpha reached so far.
    Tween::Cancel(fadeTweenId);
    fadeTweenId =
        Tween::Value(*this, wholeArrow->Alpha(), isIntroFadedOut ? 0.0f : 1.0f, fadeDuration, [this](float alpha) {
            wholeArrow->SetAlpha(alpha);
        }).Ease(engine::Ease::OutQuad);
}

void NewTagIndicator::SetupIndicator(NewTagDisplay& tag, float screenY, TagIndicatorSide newSide,
                                     const engine::UiRect* canvas, engine::Camera& camera)
{
    associatedTag = tag;
    targetScreenY = screenY;
    side = newSide;
    mainCamera = camera;
    isActive = true;
    indicatorImage->SetSprite(side == TagIndicatorSide::Right ? rightSprite.Get() : leftSprite.Get());
    PlaceArrow(canvas);
}

void NewTagIndicator::PlaceArrow(const engine::UiRect* canvas)
{
    const bool isRight = side == TagIndicatorSide::Right;
    const engine::Vec2 corner{isRight ? 1.0f : 0.0f, 0};
    rectTransform->SetAnchors(corner, corner);
    // The offset points inwards from the chosen side. The height is converted from screen pixels
    // to canvas units: with a canvas 1080 high on a screen of 2160, 1000 becomes 500.
    rectTransform->SetPosition({isRight ? -xOffsetFromEdge : xOffsetFromEdge,
                                canvas ? canvas->Size().y * targetScreenY / Screen::Size().y : targetScreenY});
}

/// The further away the tag, the more opaque the arrow.
void NewTagIndicator::Update()
{
    if (!isActive || !associatedTag || isIntroFadedOut)
        return;
    const float x = mainCamera->WorldToScreen(associatedTag->GetTransform().Position()).x;
    // On a screen 1920 wide, x = -40 gives 40, x = 2000 gives 80, and an x between the edges gives
    // 0.
    const float pixelsBeyond = std::max({-x, x - Screen::Size().x, 0.0f});
    indicatorImage->SetColor(indicatorImage->GetColor().WithAlpha(AlphaAt(pixelsBeyond)));
}

float NewTagIndicator::AlphaAt(float pixelsBeyond) const
{
    // At 75 of 150 pixels near is 0.5, so the blend is 0.75 and the alpha 0.8 with the default
    // limits; from 150 on the alpha stays at its maximum.
    const float near = 1 - std::min(pixelsBeyond / fadeThresholdPixels, 1.0f);
    return engine::Lerp(minAlpha, maxAlpha, 1 - near * near);
}

void NewTagIndicator::PointerClick(const engine::PointerEvent&)
{
    MapRotationController* rotation = MapRotationController::Instance();
    if (!associatedTag || !isActive || !rotation)
        return;
    const float angle = rotation->CalculateAngleToShowPosition(associatedTag->GetTransform().Position(),
                                                               side == TagIndicatorSide::Left, edgeOffsetNormalized);
    rotation->RotateToAngle(angle, scrollDuration);
}

} // namespace VidorudIvode
