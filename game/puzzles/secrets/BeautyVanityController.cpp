/*
 * Keeps the drawer blocked until the lamps are all lit, then unlocks it for good. Button events,
 * SwitchedOn and Restore all lead to Evaluate, which reads the lamps and hands over to Unlock.
 * Only a player's own press brings the lock sound and opens the drawer.
 */
#include "game/puzzles/secrets/BeautyVanityController.h"

#include "engine/reflection/Fields.h"
#include "game/analytics/Discoveries.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/looks/LightController.h"
#include "game/sound/Sounds.h"

#include <algorithm>

using engine::Ref;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

void BeautyVanityController::Fields(engine::FieldVisitor& f)
{
    f("buttonStateChangers", buttonStateChangers);
    f("lights", lights);
    f("clickHandler", clickHandler);
    f("drawerContainer", drawerContainer);
    f("shakeEffect", shakeEffect);
    f.Shown("unlockedStateData", unlockedStateData);
}

void BeautyVanityController::SwitchedOn()
{
    for (const Ref<ClickActionStateChanger>& button : buttonStateChangers)
        button->OnClickStateChanged.Add(this, &BeautyVanityController::OnButtonStateChanged);
    clickHandler->OnClick.Add(this, &BeautyVanityController::OnDrawerClicked);
    // Sets the drawer's block from the present lamps, without sound or opening.
    Evaluate(false);
}

void BeautyVanityController::SwitchedOff()
{
    // Unlike SwitchedOn, this checks each ref, so a button that is already gone is skipped.
    for (const Ref<ClickActionStateChanger>& button : buttonStateChangers)
        if (button)
            button->OnClickStateChanged.RemoveAll(this);
    if (clickHandler)
        clickHandler->OnClick.RemoveAll(this);
}

void BeautyVanityController::Evaluate(bool byPlayer)
{
    // An unlocked vanity no longer depends on its lamps; Unlock just applies the state to the
    // drawer again.
    if (unlockedStateData.isUnlocked)
        return Unlock(byPlayer);
    if (!std::ranges::all_of(lights, [](const auto& light) { return light->IsLightOn(); })) {
        drawerContainer->BlockInteraction = true;
        return;
    }
    // Read before the drawer is touched. Unlock must come before HandleClick, because it lifts the
    // block on the drawer.
    const bool opens = byPlayer && !drawerContainer->IsOpen();
    Unlock(opens);
    if (opens)
        drawerContainer->HandleClick();
}

// Runs again whenever an unlocked vanity is switched on or restored, so its steps have to bear
// repetition.
void BeautyVanityController::Unlock(bool byPlayer)
{
    componentState = ComponentState::Modified;
    drawerContainer->BlockInteraction = false;
    unlockedStateData.isUnlocked = true;
    RuvuDiverAnalytics::ReportSecret("main_area_unlocked_mirror_drawer");
    if (byPlayer)
        SoundSystem::PlayAt(AudioClipName::SFX_LockOpen, *drawerContainer);
}

void BeautyVanityController::OnButtonStateChanged(int state, bool playerClicked)
{
    if (!playerClicked || drawerContainer->IsOpen() || unlockedStateData.isUnlocked)
        return;
    Evaluate(true);
    if (state == 0)
        SoundSystem::PlayAt(AudioClipName::SFX_BeautyMirrorLight, *drawerContainer);
}

void BeautyVanityController::OnDrawerClicked()
{
    if (drawerContainer->BlockInteraction)
        shakeEffect->PlayShakeEffect();
}

void BeautyVanityController::Restore(const UnlockedStateData& record)
{
    unlockedStateData = record;
    // A record that is still locked can unlock here if the lamps are all lit.
    Evaluate(false);
}

UnlockedStateData BeautyVanityController::State() const { return unlockedStateData; }

} // namespace VidorudIvode
