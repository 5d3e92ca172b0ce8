/*
 * Opens a popup by growing it from zero and darkening the background, and cleans up when it is
 * switched off. ScaleIn hides the content groups, and its completion raises onOpenEvent and starts
 * FadeInGroups. The background can be shared: the panels controller remembers whose fade is in
 * use, so that the last popup to close clears the right one. CloseWithScale only shrinks and
 * deactivates; the cleanup and onCloseEvent are in SwitchedOff.
 */
#include "game/widgets/panels/PopupPanel.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/effects/WarpText.h"
#include "game/widgets/panels/PanelsController.h"

using engine::CanvasGroup;
using engine::Ref;
using engine::Tween;

namespace VidorudIvode {

namespace {

Tween FadeTo1(CanvasGroup& group, float seconds)
{
    return Tween::Value(group.GetObject(), group.Alpha(), 1.0f, seconds,
                        [group = Ref(group)](float alpha) {
                            // The lambda holds a Ref and tests it at each step, since the group
                            // may be gone while the tween runs.
                            if (group)
                                group->SetAlpha(alpha);
                        })
        .Unscaled();
}

} // namespace

void PopupPanel::Fields(engine::FieldVisitor& f)
{
    f("fade", fade);
    f("removeFadeOnDisable", removeFadeOnDisable);
    f("persistentFade", persistentFade);
    f("scaleDuration", scaleDuration);
    f("bgFadeDuration", bgFadeDuration);
    f("onStartOpenEvent", onStartOpenEvent);
    f("onOpenEvent", onOpenEvent);
    f("onCloseEvent", onCloseEvent);
    f("fadeInCanvasGroupDuration", fadeInCanvasGroupDuration);
    f("disableInteractibleBeforeFade", disableInteractibleBeforeFade);
    f("fadeInCanvasGroups", fadeInCanvasGroups);
    f("warpTexts", warpTexts);
    f.Method("CloseWithScale", this, &PopupPanel::CloseWithScale);
}

// Must be taken before ScaleIn first sets the scale to zero, as it is the size that each opening
// grows to.
void PopupPanel::Created() { initialScale = GetTransform().LocalScale(); }

void PopupPanel::SwitchedOn()
{
    ScaleIn();
    if (fade)
        FadeInBackground();
    onStartOpenEvent();
}

void PopupPanel::ScaleIn()
{
    for (const Ref<CanvasGroup>& group : fadeInCanvasGroups)
        if (group) {
            group->SetAlpha(0);
            group->SetInteractable(!disableInteractibleBeforeFade);
        }
    GetTransform().SetLocalScale({0, 0, 0});
    Tween::Scale(*this, initialScale, scaleDuration)
        .Ease(engine::Ease::Spring)
        .Unscaled()
        .OnUpdate([this] {
            for (const Ref<WarpText>& text : warpTexts)
                if (text)
                    text->SetPropertiesChanged(true);
        })
        .OnComplete([this] {
            onOpenEvent();
            FadeInGroups();
        });
}

void PopupPanel::FadeInGroups()
{
    for (const Ref<CanvasGroup>& group : fadeInCanvasGroups)
        if (group) {
            group->SetInteractable(true);
            Tween::CancelAll(group->GetObject());
            FadeTo1(*group, fadeInCanvasGroupDuration);
        }
}

void PopupPanel::FadeInBackground()
{
    if (PanelsController* panels = PanelsController::Instance(); panels && !persistentFade) {
        // The background is already up; registering this popup's fade would lose track of the one
        // that is showing.
        if (panels->AnyOtherPopupEnabled(*this))
            return;
        panels->SetActiveFade(fade.Get());
    }
    fade->SetBlocksTouches(true);
    FadeTo1(*fade, bgFadeDuration).Ease(engine::Ease::InOutQuad);
}

void PopupPanel::SwitchedOff()
{
    // Stops an opening still under way, which would go on changing the scale.
    Tween::CancelAll(GetObject());
    if (fade && removeFadeOnDisable)
        RemoveBackground();
    onCloseEvent();
}

void PopupPanel::RemoveBackground()
{
    CanvasGroup* background = fade.Get();
    if (PanelsController* panels = PanelsController::Instance(); panels && !persistentFade) {
        if (panels->AnyOtherPopupEnabled(*this))
            return;
        // Popup A opens with its own fade and B opens over it. If A closes first, the background
        // stays for B; when B closes, its own fade was never shown, so A's is cleared.
        if (panels->GetActiveFade())
            background = panels->GetActiveFade();
    }
    // A fade-in still running would raise the alpha again.
    Tween::CancelAll(background->GetObject());
    background->SetAlpha(0);
    background->SetBlocksTouches(false);
}

void PopupPanel::CloseWithScale()
{
    constexpr float kSeconds = 0.2f;
    Tween::Scale(*this, {0, 0, 0}, kSeconds).OnComplete([this] {
        GetObject().SetActive(false);
        GetTransform().SetLocalScale({1, 1, 1});
    });
}

} // namespace VidorudIvode
