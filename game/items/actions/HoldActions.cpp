/*
 * Carries out what happens while an item is pressed: objects are shown, a sound loops or a clip's
 * weight changes. Execute and cancel come from the base class. Only the fade needs frames, which
 * it turns on for the press.
 */
#include "game/items/actions/HoldActions.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"

namespace VidorudIvode {

void HoldActionObjectStateChanger::Fields(engine::FieldVisitor& f)
{
    HoldActionBase::Fields(f);
    f("objectsToEnable", objectsToEnable);
}

void HoldActionObjectStateChanger::Show(bool shown)
{
    for (const engine::Ref<engine::Object>& object : objectsToEnable)
        if (object)
            object->SetActive(shown);
}

void HoldActionPlaySound::Fields(engine::FieldVisitor& f)
{
    HoldActionBase::Fields(f);
    f("audioClipState", audioClipState);
}

void HoldActionChangeAnimationAlpha::Fields(engine::FieldVisitor& f)
{
    HoldActionBase::Fields(f);
    f("skeletonAnimation", skeletonAnimation);
    f("alphaIncrement", alphaIncrement);
    f("alphaChangeAnimation", alphaChangeAnimation);
    f.Shown("currentAlpha", currentAlpha);
}

void HoldActionChangeAnimationAlpha::Created()
{
    SetFrames(false);
    // Without a skeleton the entry stays null, and a hold then never turns frames on, so Update
    // can rely on it.
    if (skeletonAnimation)
        trackEntry = skeletonAnimation->GetTracks().Play(1, alphaChangeAnimation, true);
}

void HoldActionChangeAnimationAlpha::Update()
{
    // A weight of 0.95 with a step of 0.1 ends at 1, not 1.05; a negative step stops at 0.
    currentAlpha = engine::Clamp01(trackEntry->weight + alphaIncrement);
    trackEntry->weight = currentAlpha;
    engine::LogInfo("Changing apha to: {}", currentAlpha);
    engine::LogInfo("alpha IS : {}", trackEntry->weight);
}

} // namespace VidorudIvode
