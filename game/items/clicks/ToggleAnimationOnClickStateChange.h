#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

class AnimationController;
class AnimationData;
class ClickActionStateChanger;

/// Avatars on the given placements play an animation while the state is 1, e.g. dancing to a jukebox.
class ToggleAnimationOnClickStateChange final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnClickStateChanged(int state, bool playerClicked);
    void OnItemPlaced(ItemBase& item);
    std::vector<AnimationController*> People() const;

    engine::Ref<AnimationData> animationData;
    std::vector<engine::Ref<PlacementBase>> placements;
    engine::Ref<ClickActionStateChanger> clickActionStateChanger;
};

} // namespace VidorudIvode
