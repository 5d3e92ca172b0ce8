#include "game/hints/NewTagDisplay.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/hints/NewTagIndicatorManager.h"
#include "services/base/SavedData.h"

using engine::Tween;
using engine::Vec3;
using Kivorra::SavedData;

namespace VidorudIvode {

namespace {

constexpr float APPEAR_Y_OFFSET = -0.5f;
constexpr float BOUNCE_HEIGHT = 0.2f;
constexpr float BOUNCE_DURATION = 1; // up and down
constexpr const char* VISITED_AREAS_COUNT_KEY = "visited_areas_in_total";
constexpr const char* BLOCK_TAG = "block_tag_";

bool WasVisited(SceneNames scene)
{
    return SavedData::GetInt("SceneVisited_" + std::string(engine::NameOf(scene))) == 1;
}

} // namespace

void NewTagDisplay::Fields(engine::FieldVisitor& f)
{
    HintDisplayBase::Fields(f);
    f("tagRenderer", tagRenderer);
    f("associatedScene", associatedScene);
    f("debug", debug);
}

void NewTagDisplay::Started()
{
    HintDisplayBase::Started();
    SetAlpha(0);
    IntroManager* intro = IntroManager::Instance();
    if (!intro)
        return;
    intro->OnIntroStateChanged.Add(this, &NewTagDisplay::OnIntroStateChanged);
    if (intro->State() == IntroState::Map)
        UpdateVisibility();
    else if (auto* indicators = NewTagIndicatorManager::Instance())
        indicators->RegisterTag(*this);
}

void NewTagDisplay::Destroyed()
{
    Unregister();
    HintDisplayBase::Destroyed();
}

void NewTagDisplay::OnIntroStateChanged(IntroState state)
{
    if (state == IntroState::Map)
        UpdateVisibility();
    else if (state == IntroState::Intro && IsVisible())
        HideWithAnimation();
}

// Whether it shows

std::string NewTagDisplay::DisplayBlockKey() const { return BLOCK_TAG + std::string(engine::NameOf(associatedScene)); }

/// The gift shop does not count: everyone comes by there.
bool NewTagDisplay::IsForNewPlayer() const
{
    const int visitedAreas = SavedData::GetInt(VISITED_AREAS_COUNT_KEY);
    return !debug && (visitedAreas == 0 || (visitedAreas == 1 && WasVisited(SceneNames::GlimmosGifts)));
}

void NewTagDisplay::UpdateVisibility()
{
    if (SavedData::GetInt(DisplayBlockKey()) == 1)
        return Hide();
    if (IsForNewPlayer()) {
        SavedData::SetInt(DisplayBlockKey(), 1);
        return Hide();
    }
    if (WasVisited(associatedScene))
        Hide();
    else if (!IsVisible())
        Show();
}

// How it comes and goes

void NewTagDisplay::SetAlpha(float alpha) { tagRenderer->SetColor(tagRenderer->GetColor().WithAlpha(alpha)); }

void NewTagDisplay::Stop()
{
    Tween::Cancel(appearTweenId);
    Tween::Cancel(bounceTweenId);
}

void NewTagDisplay::Unregister()
{
    if (auto* indicators = NewTagIndicatorManager::Instance())
        indicators->UnregisterTag(*this);
}

void NewTagDisplay::Show()
{
    Stop();
    SetVisible(true);
    if (auto* indicators = NewTagIndicatorManager::Instance())
        indicators->RegisterTag(*this);
    const auto appear = [this](float way) {
        SetAlpha(way);
        HintTransform().GetTransform().SetLocalPosition(OriginalPosition() + Vec3(0, (1 - way) * APPEAR_Y_OFFSET));
    };
    appear(0);
    appearTweenId = Tween::Value(*this, 0.0f, 1.0f, APPEAR_DURATION, appear).OnComplete([this] { Bounce(); });
}

void NewTagDisplay::Bounce()
{
    bounceTweenId = Tween::MoveLocal(HintTransform(), OriginalPosition() + Vec3(0, BOUNCE_HEIGHT), BOUNCE_DURATION / 2)
                        .Ease(engine::Ease::InOutSine)
                        .PingPong()
                        .Loops(0);
}

void NewTagDisplay::Hide()
{
    Stop();
    Unregister();
    SetAlpha(0);
    SetVisible(false);
}

void NewTagDisplay::HideWithAnimation()
{
    Stop();
    Unregister();
    const Vec3 start = HintTransform().GetTransform().LocalPosition();
    const float alpha = tagRenderer->GetColor().a;
    const auto leave = [this, start](float way) {
        SetAlpha(way);
        HintTransform().GetTransform().SetLocalPosition(start + Vec3(0, (1 - way) * -APPEAR_Y_OFFSET));
    };
    appearTweenId = Tween::Value(*this, alpha, 0.0f, APPEAR_DURATION, leave).OnComplete([this] { SetVisible(false); });
}

} // namespace VidorudIvode
