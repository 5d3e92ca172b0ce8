#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

class FlipOnDragController;
class SavableAvatar;

/// Makes the avatar in a container, such as the seat of a ride, face the same way as that item.
class ContainerAvatarFlipSynchronizer final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnItemsLoaded();
    void OnItemPlacementStart(ItemBase& item, bool onSceneStart);
    void OnItemRemoved(ItemBase&) { savableAvatar = nullptr; }
    void Synchronize(bool isFlipped);

    engine::Ref<FlipOnDragController> flipOnDragController; // of the item
    engine::Ref<ItemsContainer> itemsContainer;
    engine::Ref<SavableAvatar> savableAvatar;
};

} // namespace VidorudIvode
