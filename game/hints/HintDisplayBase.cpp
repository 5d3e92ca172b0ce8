/*
 * Decides which hint of a type may be seen, and handles the conditions and taps that hints have in
 * common. A table holds one active hint per type: a subclass asks CanShow, then registers itself,
 * and gives up the slot when it hides. Conditions set on showing carry this hint's owner id, so
 * only it can clear them. A tap may first have to start a scene load before the subclass hears of
 * it.
 */
#include "game/hints/HintDisplayBase.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/names/SceneNames.h"
#include "game/map/MainMapClickManager.h"
#include "game/scenes/LoadingScreenController.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/SoundManager.h"

#include <algorithm>
#include <map>
#include <utility>

using engine::Ref;

namespace VidorudIvode {

namespace {

/// The visible hint of each type.
engine::PerRun<std::map<const engine::TypeEntry*, Ref<HintDisplayBase>>> ACTIVE_HINTS;
engine::PerRun<bool> hasSubscribedToSceneEvents;

// Empties the slots at each scene load, so a hint from the earlier scene cannot outrank a new one.
void ForgetActiveHints(engine::Scene&) { ACTIVE_HINTS->clear(); }

} // namespace

void HintDisplayBase::Fields(engine::FieldVisitor& f)
{
    f("hintTransform", hintTransform);
    f("hintCollider", hintCollider);
    f("blockerConditions", blockerConditions);
    f("forceStartConditions", forceStartConditions);
    f("setOnShowConditions", setOnShowConditions);
    f("priority", priority);
    f("ShouldLoadSceneOnClick", shouldLoadSceneOnClick);
    f("SceneToLoad", sceneToLoad);
    f.Shown("IsVisible", isVisible);
}

void HintDisplayBase::Created() { originalPosition = hintTransform->GetTransform().LocalPosition(); }

void HintDisplayBase::Started()
{
    // One subscription per run is enough, because the handler clears the table for all types.
    if (!std::exchange(*hasSubscribedToSceneEvents, true))
        engine::Scenes::OnLoaded().Add(&ForgetActiveHints);
    if (auto* clicks = MainMapClickManager::Instance())
        clicks->RegisterClickable(*this);
}

void HintDisplayBase::SwitchedOn()
{
    // SwitchedOff clears the flag, so this goes on only for a hint marked visible while it was
    // off.
    if (!isVisible)
        return;
    HintDisplayBase* active = (*ACTIVE_HINTS)[&Type()].Get();
    if (active && (active == this || active->priority >= priority))
        return;
    if (active)
        active->ForceHide();
    UpdateVisibility();
}

void HintDisplayBase::SwitchedOff()
{
    ClearOwnedConditions();
    isVisible = false;
}

void HintDisplayBase::Destroyed()
{
    ClearOwnedConditions();
    UnregisterHint();
    if (auto* clicks = MainMapClickManager::Instance())
        clicks->UnregisterClickable(*this);
}

// Priority between hints

bool HintDisplayBase::CanShow()
{
    Ref<HintDisplayBase>& active = (*ACTIVE_HINTS)[&Type()];
    if (!active || active == this)
        return true;
    // Switching off does not empty the slot here, so a hint that is off loses it when the next one
    // asks.
    if (!active->IsOn()) {
        active = nullptr;
        return true;
    }
    // Equal priority does not displace: against a showing hint of 5, another 5 is refused, while a
    // 6 hides it and may show.
    if (active->priority >= priority)
        return false;
    active->ForceHide();
    return true;
}

void HintDisplayBase::RegisterHint() { (*ACTIVE_HINTS)[&Type()] = this; }

void HintDisplayBase::UnregisterHint()
{
    // The slot may already belong to another hint, which must keep it.
    if (Ref<HintDisplayBase>& active = (*ACTIVE_HINTS)[&Type()]; active == this)
        active = nullptr;
}

// Conditions

std::string HintDisplayBase::HintOwnerID() const { return Name() + "_" + std::to_string(Life().index); }

// Unassigned entries are skipped and an empty list gives false, so a hint without blockers is not
// blocked.
bool HintDisplayBase::IsAnySet(const Conditions& conditions)
{
    return std::ranges::any_of(conditions, [](const auto& condition) { return condition && condition->Value(); });
}

void HintDisplayBase::SetShowConditions()
{
    // A condition held by another hint refuses the change and stays as it is.
    for (const auto& condition : setOnShowConditions)
        if (condition)
            condition->SetValue(true, HintOwnerID());
}

void HintDisplayBase::ClearOwnedConditions()
{
    // Conditions owned by others are left alone, so this can run both on switching off and on
    // destruction.
    for (const auto& condition : setOnShowConditions)
        if (condition)
            condition->ClearOwner(HintOwnerID());
}

// Taps

void HintDisplayBase::OnClicked()
{
    // With a scene to load, the subclass is told only if the load was started.
    if (!shouldLoadSceneOnClick || LoadScene())
        OnHintClicked();
}

bool HintDisplayBase::LoadScene()
{
    // The sound plays even if the load is refused below.
    if (auto* sounds = SoundSystem::SoundManager::Instance())
        sounds->PlaySoundSpatial(SoundSystem::AudioClipName::SFX_BuildingSelect, GetObject());
    ScenesManagement* scenes = ScenesManagement::Instance();
    if (!scenes)
        engine::LogError("ScenesManagement not found");
    // A tap during a running load or fade must not start a second load.
    if (!scenes || scenes->IsLoading() || LoadingScreenController::IsFading())
        return false;
    scenes->LoadScene(sceneToLoad, true);
    return true;
}

} // namespace VidorudIvode
