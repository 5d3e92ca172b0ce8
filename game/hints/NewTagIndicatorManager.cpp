/*
 * Hands a small pool of edge arrows to the tags that lie off to the side of the screen. Tags
 * register themselves; on the map, Update rechecks them at intervals, and AssignArrows takes,
 * places or returns their arrows. An inactive arrow object means a free one, and the arrow itself
 * remembers its tag, so no separate table has to be kept in step.
 */
#include "game/hints/NewTagIndicatorManager.h"

#include "engine/core/Lists.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "engine/time/Time.h"
#include "game/hints/NewTagDisplay.h"

#include <algorithm>
#include <cmath>

using engine::Ref;
using engine::Screen;
using engine::Vec2;

namespace VidorudIvode {

void NewTagIndicatorManager::Fields(engine::FieldVisitor& f)
{
    f("indicatorPrefab", indicatorPrefab);
    f("indicatorParent", indicatorParent);
    f("canvasRectTransform", canvasRectTransform);
    f("screenEdgeOffset", screenEdgeOffset);
    f("updateInterval", updateInterval);
    f("minYSpacing", minYSpacing);
    f("poolSize", poolSize);
    f("mainCamera", mainCamera);
}

void NewTagIndicatorManager::Created()
{
    MonoSingleton::Created();
    // A second instance leaves its pool empty, since only the registered singleton copies arrows.
    for (int i = 0; i < poolSize && Instance() == this; ++i) {
        NewTagIndicator& arrow = engine::Copy(*indicatorPrefab, indicatorParent.Get());
        arrow.GetObject().SetActive(false);
        indicatorPool.emplace_back(arrow);
    }
}

void NewTagIndicatorManager::RegisterTag(NewTagDisplay& tag) { engine::AddOnce(activeTags, tag); }

void NewTagIndicatorManager::UnregisterTag(NewTagDisplay& tag)
{
    std::erase(activeTags, Ref<NewTagDisplay>(tag));
    ReturnToPool(ArrowOf(tag));
}

void NewTagIndicatorManager::Update()
{
    const IntroManager* intro = IntroManager::Instance();
    if (engine::Time::Now() - lastUpdateTime < updateInterval || !intro || intro->State() != IntroState::Map)
        return;
    lastUpdateTime = engine::Time::Now();
    if (mainCamera)
        AssignArrows();
}

void NewTagIndicatorManager::AssignArrows()
{
    // Destroyed tags go first, as the loop dereferences each entry.
    std::erase_if(activeTags, [](const Ref<NewTagDisplay>& tag) { return !tag; });
    std::vector<float> usedHeights;
    for (const Ref<NewTagDisplay>& tag : activeTags) {
        NewTagIndicator* arrow = ArrowOf(*tag);
        const Vec2 place = mainCamera->WorldToScreen(tag->GetTransform().Position());
        const bool isInSight = place.x >= 0 && place.x <= Screen::Size().x;
        if (!tag->IsVisible() || isInSight) {
            ReturnToPool(arrow);
            continue;
        }
        // A tag keeps the arrow it already has. With the pool used up it goes without until a
        // later pass finds a free one.
        if (!arrow)
            arrow = TakeFreeArrow();
        if (!arrow)
            continue;
        const float height = HeightFor(place.y, usedHeights);
        usedHeights.push_back(height);
        arrow->SetupIndicator(*tag, height,
                              place.x > Screen::Size().x ? TagIndicatorSide::Right : TagIndicatorSide::Left,
                              canvasRectTransform.Get(), *mainCamera);
    }
}

/// The tag's height, adjusted to keep the arrows apart.
float NewTagIndicatorManager::HeightFor(float screenY, const std::vector<float>& used) const
{
    // Screen pixels per canvas unit: a canvas 1080 high on a screen of 2160 gives 2, so the
    // default spacing is 60 and the margin 100.
    const float pixel = canvasRectTransform ? Screen::Size().y / canvasRectTransform->Size().y : 1;
    const float spacing = minYSpacing * pixel;
    const float edge = screenEdgeOffset * pixel;
    // The inner max keeps the upper bound from falling below the lower one on a very short screen,
    // which std::clamp doesn't allow.
    const auto onScreen = [edge](float y) { return std::clamp(y, edge, std::max(Screen::Size().y - edge, edge)); };
    float height = onScreen(screenY);
    for (const float other : used)
        if (std::abs(height - other) < spacing)
            height = onScreen(height >= other ? other + spacing : other - spacing);

    const auto isFree = [&](float y) {
        // One canvas unit of tolerance lets an arrow placed exactly one spacing away pass despite
        // rounding.
        return std::ranges::all_of(used, [&](float other) { return std::abs(y - other) > spacing - pixel; });
    };
    if (isFree(height))
        return height;
    // With spacing 60 and arrows at 560 and 500, a tag at 550 moves to 500 and then back to 560.
    // Here 500 is taken, but 620 is free and is returned.
    for (const float other : used) // it was moved onto an earlier arrow, or back from the edge of the screen
        for (const float beside : {other - spacing, other + spacing})
            if (beside == onScreen(beside) && isFree(beside))
                return beside;
    // With no free place left the arrows may overlap.
    return height;
}

// Arrow pool

NewTagIndicator* NewTagIndicatorManager::ArrowOf(const NewTagDisplay& tag) const
{
    for (const Ref<NewTagIndicator>& arrow : indicatorPool)
        if (arrow && arrow->AssociatedTag() == &tag)
            return arrow.Get();
    return nullptr;
}

NewTagIndicator* NewTagIndicatorManager::TakeFreeArrow() const
{
    for (const Ref<NewTagIndicator>& arrow : indicatorPool)
        if (arrow && !arrow->GetObject().IsActiveItself()) {
            // Marks the arrow as taken, so the next tag in the same pass gets another.
            arrow->GetObject().SetActive(true);
            return arrow.Get();
        }
    return nullptr;
}

void NewTagIndicatorManager::ReturnToPool(NewTagIndicator* arrow)
{
    if (arrow)
        arrow->GetObject().SetActive(false);
}

} // namespace VidorudIvode
