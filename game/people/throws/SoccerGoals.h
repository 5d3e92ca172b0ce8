#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

#include <optional>
#include <vector>

namespace VidorudIvode {

class ClickActionStateChanger;
class ItemBase;
class ItemIDMapperContainer;
class ItemsContainer;

/// A goal: the points that a kicked ball flies to, and a score board that counts the balls that land in the net.
class SoccerGoalController final : public engine::Component {
public:
    bool IsFacingGoalFront(engine::Vec2 ball) const;
    engine::Vec2 GetRandomGoalPosition() const;
    engine::Vec2 GetRandomBackPosition() const;
    std::optional<engine::Vec2> GetRandomPolePosition() const; // none without pole points
    /// A height that passes the goal on the side nearer to the ball.
    float GetMissPositionY(engine::Vec2 ball) const;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Destroyed() override;

private:
    using Marker = engine::Ref<engine::Object>;

    void OnGoalContainerItemAdd(ItemBase& item);

    engine::Ref<ClickActionStateChanger> tensStateChanger; // the digits of the score
    engine::Ref<ClickActionStateChanger> onesStateChanger;
    engine::Ref<ItemsContainer> goalContainer;
    engine::Ref<ItemIDMapperContainer> matchItemsRef; // what counts as a ball
    bool isFacingLeft = false;                        // its open side
    std::vector<Marker> polePositions;
    Marker topMissPosition;
    Marker lowerMissPosition;
    Marker goalStartBounds; // opposite corners of the box inside the net
    Marker goalEndBounds;
    Marker backStartBounds; // and of that behind it
    Marker backEndBounds;
};

/// The goals that exist.
class SoccerGoalManager {
public:
    static void AddSoccerGoal(SoccerGoalController& goal);
    static void RemoveSoccerGoal(SoccerGoalController& goal);
    /// The nearest on the side of the kick, however far; null without one.
    static SoccerGoalController* GetClosestGoal(engine::Vec2 ball, engine::Vec2 kickTarget);
};

} // namespace VidorudIvode
