/*
 * Polls the screen and refits one UI rectangle when the safe area, size or orientation differs
 * from the last fit. Each fit stores the new values first, then sets the anchors, then raises an
 * event shared by all instances.
 */
#include "game/widgets/CustomDressUpSafeArea.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/ui/UiRect.h"

using engine::Screen;

namespace VidorudIvode {

namespace {
engine::PerRun<engine::Event<>> onSafeAreaApplied;
}

engine::Event<>& CustomDressUpSafeArea::OnSafeAreaApplied() { return *onSafeAreaApplied; }

void CustomDressUpSafeArea::Fields(engine::FieldVisitor& f) { f("rectTransform", rectTransform); }

void CustomDressUpSafeArea::Validate()
{
    if (!rectTransform)
        rectTransform = Get<engine::UiRect>();
}

void CustomDressUpSafeArea::Created() { SetEnabled(false); }

void CustomDressUpSafeArea::Update()
{
    // The last orientation is empty before the first fit and so equals no real one, which makes
    // the first Update fit.
    if (Screen::SafeArea() != lastSafeArea || Screen::Size() != lastScreenSize ||
        Screen::Orientation() != lastOrientation)
        Fit();
}

/// Vertical insets (the home bar) are never applied.
void CustomDressUpSafeArea::Fit()
{
    lastSafeArea = Screen::SafeArea();
    lastScreenSize = Screen::Size();
    lastOrientation = Screen::Orientation();
    // On a screen 2000 wide with a safe area from 100 to 2000, the anchors run from 0.05 to 1.
    if (lastOrientation == engine::ScreenOrientation::LandscapeRight)
        rectTransform->SetAnchors({lastSafeArea.min.x / lastScreenSize.x, 0},
                                  {lastSafeArea.max.x / lastScreenSize.x, 1});
    else
        rectTransform->SetAnchors({0, 0}, {1, 1});
    OnSafeAreaApplied()();
}

} // namespace VidorudIvode
