#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "engine/time/Curve.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"
#include "game/placement/Forward.h"

#include <deque>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class TrackEntry;
}

namespace VidorudIvode {

class SavableAvatar;

ENGINE_ENUM(SlideState, Idle = 0, Jumping = 1, Sliding = 2, JumpingEnd = 3)

/// The playground slide. Avatars go down one at a time, in the order in which they were dropped on it. The events of
/// their animation start three flights along Bezier curves: on, down, and off.
class SlideController final : public engine::Component {
public:
    SlideState State() const { return state; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;

private:
    using Points = std::vector<engine::Ref<engine::Object>>; // 3 or 4 control points

    static constexpr float JUMP_DURATION = 0.4333f;
    static constexpr float SLIDE_DURATION = 0.5999f;
    static constexpr float JUMP_END_DURATION = 0.5167f;

    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);
    void TryStart();
    void PlaySlideAnimation();
    void OnAnimationEvent(engine::TrackEntry& entry, const std::string& name);
    void SetState(SlideState to);
    void Fly();
    void Land();
    void FinishTurn();

    Points slidePoints;
    Points jumpPoints;    // the first moves to the avatar at each start
    Points jumpEndPoints; // the last moves to the landing spot
    engine::Ref<ItemsContainer> itemsContainer;
    engine::Curve timeEasingCurve; // of the way down
    engine::Ref<AnimationData> slideAnimationData;
    bool slideDirectionLeft = false;
    engine::Ref<engine::Object> landAreaStart; // two opposite corners
    engine::Ref<engine::Object> landAreaEnd;

    std::deque<engine::Ref<ItemBase>> avatarsQueue;
    engine::Ref<SavableAvatar> currAvatar;
    std::unique_ptr<engine::Referable> turn; // owns the current avatar's callbacks, which end with it
    float elapsedTime = 0;
    SlideState state = SlideState::Idle;
};

} // namespace VidorudIvode
