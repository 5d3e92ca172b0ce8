/*
 * Plays a shot from the aim to the landed box. StartShootSequence stores the shot, starts the clip
 * and locks scrolling; the clip's own event then calls ShootItem, which gets a box from
 * RewardsDataManager and sends it to a point inside the platform's shape. From there LateUpdate
 * moves the camera after the box until its placement ends. FinishSequence is the common way out,
 * also when there is no box, and it gives back what the shot took: the scroll lock, the click
 * block and the landing handler.
 */
#include "game/rewards/RewardsCannon.h"

#include "engine/core/Random.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/EffectsManager.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/ScrollController.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/PlacementCurves.h"
#include "game/placement/PlacementReactionData.h"
#include "game/placement/placements/CustomShape.h"
#include "game/placement/placements/PlacementSelf.h"
#include "game/rewards/RewardsDataManager.h"
#include "game/rewards/RewardsTimerBar.h"
#include "game/saving/PersistentItemsData.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <cmath>

using engine::Tween;
using engine::Vec2;
using SoundSystem::AudioClipName;
using namespace VidorudIvode;

namespace RewardsStation {

void RewardsCannon::PlatformShape::Fields(engine::FieldVisitor& f)
{
    f("platformType", platformType);
    f("shape", shape);
}

void RewardsCannon::Fields(engine::FieldVisitor& f)
{
    f("shootPlacementSpeed", shootPlacementSpeed);
    f("shootPlacementCurve", shootPlacementCurve);
    f("itemScaleInDuration", itemScaleInDuration);
    f("itemScaleInCurve", itemScaleInCurve);
    f("shootStartPos", shootStartPos);
    f("platformShapes", platformShapes);
    f("cameraStepValue", cameraStepValue);
    f("initialScrollDurationMult", initialScrollDurationMult);
    f("idleAnim", idleAnim);
    f("shootAnim", shootAnim);
    f("shootAnimGolden", shootAnimGolden);
    f("bubbleAnim", bubbleAnim);
    f("shootEvent", shootEvent);
    f("particlesSpawnPos", particlesSpawnPos);
    f("shootParticlesPrefab", shootParticlesPrefab);
    f("shootParticlesPrefabGolden", shootParticlesPrefabGolden);
    f("animControl", animControl);
    f("timerBar", timerBar);
    f("OnShootSequenceFinished", OnShootSequenceFinished);
}

void RewardsCannon::Validate()
{
    // Passes FindShape as the lookup, which gives null for a platform type that has no landing
    // area.
    ReportUndefined<PlatformType>("PlatformShape", [this](PlatformType platform) { return FindShape(platform); });
}

void RewardsCannon::Started()
{
    // LateUpdate has work only while a box is flying, and without a box it would call
    // FinishSequence.
    SetFrames(false);
    animControl->OnEvent().Add(this, &RewardsCannon::OnAnimationEvent);
    PlayIdle();
    // The bubbles loop on track 1, so the idle and shot clips can replace each other on track 0
    // without stopping them.
    animControl->SetAnimation(bubbleAnim, 1).SetLoop(true);
}

void RewardsCannon::PlayIdle() { animControl->SetAnimation(idleAnim, 0).SetLoop(true); }

// Aiming

const CustomShape* RewardsCannon::FindShape(PlatformType platform) const
{
    const auto found = std::ranges::find(platformShapes, platform, &PlatformShape::platformType);
    // If a type is listed twice, the first entry counts.
    return found == platformShapes.end() ? nullptr : found->shape.Get();
}

Vec2 RewardsCannon::GetFinalTargetPosition(const ShootData& shot, FinalPosType type) const
{
    const CustomShape* shape = FindShape(shot.Platform);
    // Without a shape the target is the muzzle itself, so the box still gets a valid position.
    if (!shape) {
        engine::LogError("CustomShape is not defined!");
        return shootStartPos->GetTransform().Position().XY();
    }
    const auto [lowest, highest] = shape->GetYBounds();
    // For bounds of 2 and 4, CenterY gives 3 and RandomY a height between the two. The height is
    // chosen first because the width of the shape can differ from one height to another.
    const float y = type == FinalPosType::RandomY ? engine::Random::Number(lowest, highest) : (lowest + highest) / 2;
    return GetPositionInsideShape(*shape, shot.ValueCof, y);
}

/// A gift box unpacks around itself, so whatever stands beside the platform, behind its rim or in front counts too.
bool RewardsCannon::IsAtPlatform(const ItemDraggable& item) const
{
    constexpr float kBeside = 1, kBehind = 1.5f;
    const Vec2 place = item.GetTransform().Position().XY();
    return std::ranges::any_of(platformShapes, [&](const PlatformShape& platform) {
        // Half the platform, half the item and the margin: for a platform 6 wide and an item with
        // a half width of 1, reach is 3 + 1 + 1 = 5, so a distance of 4.9 between centres counts
        // and 5 does not.
        const float reach = platform.shape->GetMaxWidth() / 2 + item.GetBoundsCollider()->GetHalfWidth(true) + kBeside;
        // There is an upper limit but no lower one: with a top edge at 2, everything below 3.5
        // passes, however far in front it lies.
        return place.y < platform.shape->GetYBounds().y + kBehind &&
               std::abs(place.x - platform.shape->GetCenterPosition().x) < reach;
    });
}

Vec2 RewardsCannon::GetPositionInsideShape(const CustomShape& shape, float fraction, float y)
{
    const ShapeZone zone = shape.GetShapeZone(y);
    // For a zone from -2 to 6, a fraction of 0.25 gives x = 0; a fraction of 1.3 is clamped and
    // gives 6, so the point stays between the zone's edges.
    return {engine::Lerp(zone.MinX, zone.MaxX, engine::Clamp01(fraction)), y};
}

// The shot

void RewardsCannon::StartShootSequence(const ShootData& shot)
{
    // Kept as a member because ShootItem runs later, from the clip's event, and needs the same
    // shot.
    activeSequenceShootData = shot;
    const std::string& clip = shot.HitGoldenShot ? shootAnimGolden : shootAnim;
    const float clipSeconds = animControl->GetAnimationDuration(clip);
    animControl->SetEmptyAnimation(0);
    animControl->SetAnimation(clip, 0).SetOnComplete(this, [this](engine::TrackEntry&) { PlayIdle(); });

    // The golden clip winds up for longer, and ends like the plain one.
    const float soundDelay = clipSeconds - animControl->GetAnimationDuration(shootAnim);
    // A plain shot gives a delay of 0; a golden clip of 3.5 seconds against a plain one of 2 gives
    // 1.5. The cancel keeps a sound still waiting from an earlier shot from playing as well.
    Tween::Cancel(soundTweenId);
    soundTweenId = Tween::Call(*this, soundDelay,
                               [this] { SoundSystem::PlayAt(AudioClipName::SFX_RewardAreaCannonShoot, *this); });

    ScrollController& scroll = *ScrollController::Instance();
    // Stays locked until FinishSequence, so each path after this has to end there.
    scroll.SetBlockScrolling(true);
    // With a clip of 2 seconds and a multiplier of 0.8, the camera takes 1.6 seconds to reach the
    // cannon.
    scroll.ScrollToPosition(GetTransform().Position().x, clipSeconds * initialScrollDurationMult);
}

void RewardsCannon::OnAnimationEvent(engine::TrackEntry&, const std::string& name)
{
    // A room that is being left may be saved already, and would lose the box.
    if (name == shootEvent && !ScenesManagement::Instance()->IsLoading() && !engine::Scenes::IsChanging())
        ShootItem();
}

void RewardsCannon::ShootItem()
{
    const bool isGolden = activeSequenceShootData.HitGoldenShot;
    // A scroll still under way would compete with LateUpdate for the camera.
    ScrollController::Instance()->CancelScrollingTween();
    EffectsManager::Instance()->SpawnParticlesAtPosition(isGolden ? *shootParticlesPrefabGolden : *shootParticlesPrefab,
                                                         particlesSpawnPos->GetTransform().Position().XY());
    const Vec2 target =
        GetFinalTargetPosition(activeSequenceShootData, isGolden ? FinalPosType::CenterY : FinalPosType::RandomY);
    ItemDraggable* gift = RewardsDataManager::Instance()->GetAvailableRewardsGift();
    // Finishing here unlocks scrolling and tells the listeners, who would otherwise wait for a
    // landing that never comes.
    if (!gift)
        return FinishSequence();

    // Both overrides must be set before LandAmongOthers, which starts the placement they are meant
    // for.
    gift->NextPlacementCurveOverride = shootPlacementCurve;
    gift->NextPlacementSpeedOverride = shootPlacementSpeed;
    PlacementSelf::LandAmongOthers(*gift, shootStartPos->GetTransform().Position().XY(), target);
    // Only now: starting a placement resets the scale and the disablers.
    gift->AddDisableState(ItemDisableType::DisableClicks, *this);
    gift->SetScale({0, 0});
    gift->AnimateScale({1, 1}, itemScaleInDuration, itemScaleInCurve);
    gift->OnItemPlaced.Add(this, &RewardsCannon::OnGiftPlaced);
    PersistentItemsData::SaveToList(*gift);
    // Set before the frames are switched on, since LateUpdate takes a missing box as the end of
    // the shot.
    cameraFollowItem = gift;
    SetFrames(true);
}

void RewardsCannon::OnGiftPlaced(PlacementReactionData&)
{
    // The box is still known here, because FinishSequence drops this handler together with the
    // reference.
    SoundSystem::PlayAt(AudioClipName::SFX_BoxDrop, *cameraFollowItem);
}

void RewardsCannon::LateUpdate()
{
    // Ends the shot when the box is gone as well as when its placement is over.
    if (!cameraFollowItem || !cameraFollowItem->GetInteractionsController()->IsItemBeingPlaced())
        return FinishSequence();
    ScrollController& scroll = *ScrollController::Instance();
    // Renewed each frame, so a release from elsewhere lasts no longer than until the next one.
    scroll.SetBlockScrolling(true);
    const float x = scroll.GetCameraXPos(), step = cameraStepValue * engine::Time::Delta();
    // Limits the camera's move: at 80 units a second and a frame of 0.02 seconds, step is 1.6. A
    // box 5 units away brings the camera 1.6 closer, one that is 1 away is reached exactly.
    scroll.SetCameraXPos(std::clamp(cameraFollowItem->GetTransform().Position().x, x - step, x + step));
}

void RewardsCannon::FinishSequence()
{
    SetFrames(false);
    // The reference is cleared in the same step, so a second call finds no box to release.
    if (ItemDraggable* gift = std::exchange(cameraFollowItem, nullptr).Get()) {
        gift->RemoveDisableState(ItemDisableType::DisableClicks, *this);
        gift->OnItemPlaced.RemoveAll(this);
    }
    ScrollController::Instance()->SetBlockScrolling(false);
    // Comes last, so listeners find scrolling unlocked and the cannon without a box, and can start
    // another shot.
    OnShootSequenceFinished();
}

} // namespace RewardsStation
