#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"
#include "game/placement/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationsController;
class SavableAvatar;

/// Spreads the jumpers over the mat, and stills it after the last jump. Their animation starts its bouncing.
class TrampolineController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    static constexpr float MOVE_DURATION = 0.3f;

    struct Jumper {
        engine::Ref<SavableAvatar> avatar;
        int moveTweenId = -1;
    };

    void OnItemsLoaded();
    void OnItemPlaced(ItemBase& item, bool onSceneStart);
    void OnItemRemoved(ItemBase& item);
    void OnAnimationRemove(AnimationData& removed);
    void UpdatePositions(bool animated);
    static void Move(Jumper& jumper, engine::Vec3 spot, bool animated);
    void TryPlayIdle();

    engine::Ref<ItemsContainer> itemsContainer; // stands at the centre
    std::string idleAnimation;
    engine::Ref<AnimationsController> animController;
    engine::Ref<engine::Object> leftSidePos;
    engine::Ref<engine::Object> rightSidePos;

    std::vector<Jumper> avatars; // in order of arrival
};

} // namespace VidorudIvode
