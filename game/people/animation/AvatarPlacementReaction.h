#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace engine {
class Skeleton;
}

namespace VidorudIvode {

/// People do what the place is for where they are put down: they sit on a chair.
class AvatarPlacementReaction final : public engine::Component {
public:
    void OnPlaced(PlacementReactionData& reaction);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    engine::Ref<ItemBase> selfItem;
    engine::Ref<engine::Skeleton> skeAnim;
};

} // namespace VidorudIvode
