/*
 * Turns a tap on a ghost into a saved id at once and a raised count later. The tap stores the id
 * with HalloweenManager and starts a flight of an interface copy towards the panel; the landing
 * removes the copy and the ghost and tells the manager to count it.
 */
#include "game/seasons/halloween/HalloweenCollectableController.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/Skin.h"
#include "engine/time/Tween.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Stats.h"
#include "game/animation/AnimationsController.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/scenes/ScenesManagement.h"
#include "game/seasons/halloween/HalloweenManager.h"
#include "game/sound/Sounds.h"

using engine::Ref;
using engine::Tween;

namespace VidorudIvode {

void HalloweenCollectableController::Fields(engine::FieldVisitor& f)
{
    f("id", id);
    f("boundsCollider", boundsCollider);
    f("animController", animController);
    f("idleAnimation", idleAnimation);
    f("flyAnimation", flyAnimation);
    f("flyDuration", flyDuration);
    f("flyEasing", flyEasing);
}

std::string HalloweenCollectableController::GetFullID() const
{
    // The scene name keeps equal ids of different scenes apart, and HalloweenManager finds a
    // scene's ghosts by this prefix when it resets one scene.
    return ScenesManagement::Instance() ? ScenesManagement::GetActiveSceneName() + "_" + id : id;
}

void HalloweenCollectableController::Initialize()
{
    animController->SetAnimation(idleAnimation, 1).SetLoop(true).RandomizeStartTime();
    boundsCollider->PointerEvents()->OnPointerClickActions.Add(this, &HalloweenCollectableController::OnClick);
}

void HalloweenCollectableController::OnClick(const engine::PointerEvent&)
{
    auto* hunt = HalloweenManager::Instance();
    if (!hunt || Tween::IsRunning(flyTweenId)) // two fingers may lift in one frame
        return;
    // Saved before the flight, so the ghost stays collected if the player leaves the scene while
    // it is in the air.
    hunt->AddCollectableIdToSaveData(GetFullID());

    using namespace RuvuDiverAnalytics;
    RuvuDiverWrapper::SendIntervalEvent({EventNames::PLAYER_BEHAVIOUR, Categories::HALLOWEE_MINI_GAME,
                                         SubCategories::GHOSTS_COLLECTED, Stats::COLLECTED_GHOSTS_PREFIX},
                                        Intervals::INTERVAL_5, Limits::LIMIT_500);
    FlyToPanel();
}

void HalloweenCollectableController::FlyToPanel()
{
    const Ref<HalloweenManager> hunt = HalloweenManager::Instance();
    const Ref<AnimationsController> copy = hunt->CreateUISkeleton(GetTransform().Position());
    // One prefab serves all ghosts, so the copy has to take over the skin of this one.
    copy->SetSkin(animController->Get<engine::Skeleton>()->GetSkin()->Name());
    copy->SetAnimation(idleAnimation, 0).SetLoop(true).SetAnimation(flyAnimation, 1);
    // Hidden but not destroyed yet: the tween below belongs to this component, and its end still
    // uses it.
    animController->GetObject().SetActive(false);
    boundsCollider->GetObject().SetActive(false);
    SoundSystem::PlayEverywhere(FLY_AUDIO_CLIP_NAME);

    // The start is read from the copy, which is already in screen space, unlike this ghost. The
    // target is read anew at each step, so the flight follows a panel that moves. Clamp01 stops an
    // easing that overshoots at the target.
    const auto fly = [hunt, copy, start = copy->GetTransform().Position()](float way) {
        if (hunt && copy)
            copy->GetTransform().SetPosition(Lerp(start, hunt->UIFlyTargetPos(), engine::Clamp01(way)));
    };
    flyTweenId = Tween::Value(*this, 0.0f, 1.0f, flyDuration, fly).Ease(flyEasing).OnComplete([this, hunt, copy] {
        if (copy)
            engine::Destroy(copy->GetObject());
        engine::Destroy(GetObject());
        if (hunt)
            hunt->IncreaseCollectedCount();
    });
}

} // namespace VidorudIvode
