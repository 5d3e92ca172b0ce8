#pragma once

#include "engine/scene/Component.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/people/hands/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Groups an avatar's reaching hands, and remembers the seek animation that plays in their place.
class SeekItemsManager final : public engine::Component {
public:
    /// Gives all hands back to the animation at once.
    void DisableHandOverriding();
    bool HasActiveActions() const;
    AnimationData* SeekAnimation() const { return seekAnimation.Get(); }
    void SetSeekAnimation(AnimationData* animation) { seekAnimation = animation; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    std::vector<engine::Ref<SeekItemController>> seekItemControllers;
    engine::Ref<AnimationData> seekAnimation;
};

} // namespace VidorudIvode
