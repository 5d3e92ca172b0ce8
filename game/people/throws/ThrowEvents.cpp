/*
 * Carries out the animation events that send something flying: a thrown item, a kicked or shot
 * ball, or the avatar itself. The throw and the kick find the held item, work out a target ahead
 * and pass both to Launch, which frees the item from the hand and starts its placement. The
 * basketball is freed without Launch and handed to Flight, for the rim or the ground. The jump has
 * no hand to leave and places the avatar directly.
 */
#include "game/people/throws/ThrowEvents.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/people/SavableAvatar.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/throws/BasketballRims.h"
#include "game/people/throws/Flight.h"
#include "game/people/throws/SoccerGoals.h"
#include "game/people/throws/ThrowActionPlaySpineAnimation.h"
#include "game/placement/LettingGo.h"
#include "game/placement/PlacementCurves.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

#include <algorithm>

using engine::Random;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float kDefaultJump = 4;
constexpr float CHANCE_TO_MISS_KICK = 0.1f;
constexpr float CHANCE_TO_HIT_POLE = 0.05f;
// At 10 units a shot misses with a chance of 0.13; the chance reaches 1 at about 77 units.
constexpr float CHANCE_TO_MISS_SHOOT = 0.013f; // for each unit of distance

Vec2 PlaceOf(const engine::Component& thing) { return thing.GetTransform().Position().XY(); }
// Starts at 0.01, so with an even spread a draw is 0.05 or less in about 4 of 100 kicks (0.04 /
// 0.99).
float DrawKick() { return Random::Number(0.01f, 1); }

} // namespace

bool ThrowEventBase::IsFlipped() const { return Avatar().GetAttachmentsHandler()->IsFlipped(); }

/// Null too when a finger has taken it out of the hand meanwhile.
ItemDraggable* ThrowEventBase::DraggableOf(const AnimationData& data) const
{
    ItemBase* item = GetItemBase(data);
    return item && std::ranges::count(Hands().GetHeldItems(), item) > 0 ? item->As<ItemDraggable>() : nullptr;
}

// Only x is mirrored for a flipped avatar: a forward draw of 3 becomes -3, while y keeps its sign.
Vec2 ThrowEventBase::RandomDistance(const ThrowData& data) const
{
    const float forward = Random::Number(data.MinDistance.x, data.MaxDistance.x);
    return {forward * Direction(), Random::Number(data.MinDistance.y, data.MaxDistance.y)};
}

// An item without a parent container skips the silent removal, but it is still unparented and
// reported to the hands.
void ThrowEventBase::ReleaseFromHand(ItemDraggable& item) const
{
    if (ItemsContainer* hand = item.GetParentContainer())
        hand->RemoveItemSilently(item);
    item.GetObject().SetParent(nullptr);
    Hands().OnItemRemovedSilently(item);
}

void ThrowEventBase::Launch(ItemDraggable& item, const ThrowData& data, Vec2 target) const
{
    SoundSystem::PlayAt(data.ThrowAudioClip, item);
    ReleaseFromHand(item);
    // The overrides have to be in place before FindPlacementAtTargetPos is called below. A speed
    // of 0 or less sets none.
    item.NextPlacementCurveOverride = data.ThrowCurvature;
    if (data.Speed > 0)
        item.NextPlacementSpeedOverride = data.Speed;
    Hands().BlockPlacements(true); // or it would land in the hand that has just let it go
    const LettingGo toCatcher(item);
    item.FindPlacementAtTargetPos(PlaceOf(item), target);
    Hands().BlockPlacements(false);
}

void EventThrowItem::Execute(AnimationData& data)
{
    ItemDraggable* item = DraggableOf(data);
    if (!item)
        return;
    const ThrowData* how = data.GetThrowData();
    if (!how)
        return engine::LogInfo("{} has event throw, but is missing ThrowData.",
                               engine::NameOf(data.GetAnimationName()));
    // The data can name the other hand. Then the item held there flies instead, and if there is no
    // draggable one, nothing is thrown.
    if (how->ThrowItemFromHand != data.BodyPart()) {
        ItemBase* other = GetItemBaseFromOtherHand(item);
        if (!(item = other ? other->As<ItemDraggable>() : nullptr))
            return;
    }
    Launch(*item, *how, PlaceOf(*item) + RandomDistance(*how));
    DragActionStylingItemUnfold::TrySetFolded(*item);
    const engine::Ref clips = item->GetActionOfType<ThrowActionPlaySpineAnimation>();
    if (clips)
        clips->SetAnimationOnThrowStart();
    // The callback keeps a Ref and tests it again on landing, since the action may be gone by
    // then.
    Flight::KeepInFront(*item, [clips] {
        if (clips)
            clips->StopAnimationOnThrowEnd();
    });
}

void EventJump::Execute(AnimationData& data)
{
    auto& avatar = *Avatar().Get<ItemDraggable>();
    if (avatar.IsDragging())
        return;
    const ThrowData* how = data.GetThrowData();
    if (how) {
        avatar.NextPlacementCurveOverride = how->ThrowCurvature;
        avatar.NextPlacementSpeedOverride = std::max(how->Speed, 0.0f);
    }
    // Without ThrowData the avatar still jumps, 4 units ahead and with no overrides. With it, the
    // length is MaxDistance.x itself, not a random draw.
    const float distance = how ? how->MaxDistance.x : kDefaultJump;
    avatar.FindPlacementAtTargetPos(PlaceOf(avatar), PlaceOf(avatar) + Vec2(distance * Direction(), 0));
}

void EventKickSoccerBall::Execute(AnimationData& data)
{
    const ThrowData* how = data.GetThrowData();
    ItemDraggable* ball = how ? DraggableOf(data) : nullptr;
    if (!ball)
        return;
    // Both points are taken while the ball is still in the hand. The random target gives the
    // direction for the goal search, and it is also where the ball goes if no goal lies that way.
    const Vec2 from = PlaceOf(*ball), target = from + RandomDistance(*how);
    const SoccerGoalController* goal = SoccerGoalManager::GetClosestGoal(from, target);
    Launch(*ball, *how, goal ? Aim(*goal, from, target, DrawKick()) : target);
}

// The draw matters only in front of the goal, as a ball from behind goes to the box at the back.
// From the front, with pole points set, 0.03 hits a pole, 0.08 misses and 0.5 goes into the net.
Vec2 EventKickSoccerBall::Aim(const SoccerGoalController& goal, Vec2 ball, Vec2 target, float r)
{
    if (!goal.IsFacingGoalFront(ball))
        return goal.GetRandomBackPosition();
    if (r <= CHANCE_TO_HIT_POLE) {
        if (const std::optional<Vec2> pole = goal.GetRandomPolePosition())
            return *pole;
        // Without pole points a fresh draw is needed: the old one is at most 0.05 and would always
        // count as a miss.
        r = DrawKick();
    }
    return r <= CHANCE_TO_MISS_KICK ? Vec2(target.x, goal.GetMissPositionY(ball)) : goal.GetRandomGoalPosition();
}

void EventShootBasketball::Execute(AnimationData& data)
{
    const ThrowData* how = data.GetThrowData();
    if (!how)
        return engine::LogInfo("_data has event shoot_basketball, but is missing ThrowData.");
    ItemDraggable* ball = DraggableOf(data);
    if (!ball)
        return;
    BasketballRimController* rim = BasketballRimsManager::GetRim(PlaceOf(Avatar()), IsFlipped());
    // The distance is measured before the ball leaves the hand. A miss is then treated as if there
    // were no rim.
    if (rim && Random::Number(0, 1) < CHANCE_TO_MISS_SHOOT * (rim->PlacementPosition() - PlaceOf(*ball)).Length())
        rim = nullptr;
    ReleaseFromHand(*ball);
    if (rim)
        return Flight::ShootBallToTheRim(*ball, *rim, how->Speed);
    ball->NextPlacementCurveOverride = how->ThrowCurvature;
    // Only x of the draw is used, so the ball comes down at the avatar's own height.
    Flight::FallToGround(*ball, PlaceOf(Avatar()) + Vec2(RandomDistance(*how).x, 0));
}

} // namespace VidorudIvode
