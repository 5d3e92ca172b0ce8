/*
 * Keeps a list of goals, counts the balls that land in a net and hands out random target points
 * around a goal. A goal enters the list in Started and leaves it in Destroyed. GetClosestGoal
 * searches that list for a kick, and the kick then asks the goal it got for a point in the net,
 * behind it, on a pole or past it. Scoring runs apart from this, through the event of the net's
 * container.
 */
#include "game/people/throws/SoccerGoals.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemIDMapper.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/floor/AreaBoundsManager.h"

#include <algorithm>
#include <cmath>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

// Entries can go null, so the search and the removal both test them.
engine::PerRun<std::vector<Ref<SoccerGoalController>>> soccerGoals;

Vec2 PlaceOf(const Ref<engine::Object>& marker) { return marker->GetTransform().Position().XY(); }
// Sorts its two ends, so the markers may be placed in either order: Between(5, 2) draws from 2 to
// 5.
float Between(float a, float b) { return engine::Random::Number(std::min(a, b), std::max(a, b)); }
Vec2 InBox(Vec2 corner, Vec2 opposite) { return {Between(corner.x, opposite.x), Between(corner.y, opposite.y)}; }

} // namespace

void SoccerGoalController::Fields(engine::FieldVisitor& f)
{
    f("tensStateChanger", tensStateChanger);
    f("onesStateChanger", onesStateChanger);
    f("goalContainer", goalContainer);
    f("matchItemsRef", matchItemsRef);
    f("isFacingLeft", isFacingLeft);
    f("polePositions", polePositions);
    f("topMissPosition", topMissPosition);
    f("lowerMissPosition", lowerMissPosition);
    f("goalStartBounds", goalStartBounds);
    f("goalEndBounds", goalEndBounds);
    f("backStartBounds", backStartBounds);
    f("backEndBounds", backEndBounds);
}

void SoccerGoalController::Started()
{
    SoccerGoalManager::AddSoccerGoal(*this);
    if (goalContainer) // only now: a ball that was restored into the net has been counted before
        goalContainer->OnItemPlaced.Add(this, &SoccerGoalController::OnGoalContainerItemAdd);
}

// The ones must step first, because the check reads the state they reach. With ten states from 0
// to 9, a ball at 09 turns the ones to 0 and then the tens to 1.
void SoccerGoalController::OnGoalContainerItemAdd(ItemBase& item)
{
    if (!matchItemsRef->IsMatchingID(item))
        return;
    onesStateChanger->ExecuteActionFromOutside();
    if (onesStateChanger->CurrentState() == 0)
        tensStateChanger->ExecuteActionFromOutside();
}

void SoccerGoalController::Destroyed() { SoccerGoalManager::RemoveSoccerGoal(*this); }

// A ball at exactly the goal's x counts as behind it, whichever way the goal faces.
bool SoccerGoalController::IsFacingGoalFront(Vec2 ball) const
{
    const float x = GetTransform().Position().x;
    return isFacingLeft ? ball.x < x : ball.x > x;
}

Vec2 SoccerGoalController::GetRandomGoalPosition() const
{
    return InBox(PlaceOf(goalStartBounds), PlaceOf(goalEndBounds));
}
Vec2 SoccerGoalController::GetRandomBackPosition() const
{
    return InBox(PlaceOf(backStartBounds), PlaceOf(backEndBounds));
}

std::optional<Vec2> SoccerGoalController::GetRandomPolePosition() const
{
    if (!polePositions.empty())
        return PlaceOf(engine::Random::Pick(polePositions));
    engine::LogWarning("No pole positions available.");
    return std::nullopt;
}

// The nearer marker picks the side, and the height is drawn between that marker and the edge of
// the area beyond it. At equal distances the lower side is taken.
float SoccerGoalController::GetMissPositionY(Vec2 ball) const
{
    const Vec2 top = PlaceOf(topMissPosition), lower = PlaceOf(lowerMissPosition);
    const auto [areaTop, areaBottom] = AreaBoundsManager::Instance()->AreaYBounds();
    return (ball - top).Length() < (ball - lower).Length() ? Between(top.y, areaTop) : Between(areaBottom, lower.y);
}

void SoccerGoalManager::AddSoccerGoal(SoccerGoalController& goal) { engine::AddOnce(*soccerGoals, goal); }

void SoccerGoalManager::RemoveSoccerGoal(SoccerGoalController& goal)
{
    std::erase_if(*soccerGoals, [&](const auto& listed) { return !listed || listed == &goal; });
}

SoccerGoalController* SoccerGoalManager::GetClosestGoal(Vec2 ball, Vec2 kickTarget)
{
    SoccerGoalController* nearest = nullptr;
    float least = 0;
    for (const auto& goal : *soccerGoals) {
        // A null entry gets 0, which fails the test below.
        const float way = goal ? goal->GetTransform().Position().x - ball.x : 0;
        // The product is positive only if goal and target lie on the same side of the ball. For a
        // ball at x 3 kicked to 7, a goal at 10 gives 7 * 4 and qualifies, while one at 1 gives -2
        // * 4 and does not.
        if (way * (kickTarget.x - ball.x) > 0 && (!nearest || std::abs(way) < least)) {
            nearest = goal.Get();
            least = std::abs(way);
        }
    }
    return nearest;
}

} // namespace VidorudIvode
