#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <string_view>
#include <vector>

namespace VidorudIvode {

class AnimationsController;

/// A tree whose trunk stands open while every swing carries something. The clip on the door's
/// track is the door's state; nothing of it is saved.
class TreeController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void OnTreeClicked();
    void OnDoorClicked();
    void OnItemPlacedOnSwing(ItemBase& item, bool onSceneStart);
    void OnItemRemovedFromSwing(ItemBase& item);
    bool AreAllSwingsTaken() const;
    bool IsDoorPlaying(std::string_view clip) const;

    void OpenDoor(bool onSceneStart);
    void CloseDoor();
    void SetDoorOpen();
    void SetDoorClosed();
    void SetInsideReachable(bool reachable);
    void SetDoorClickable(bool clickable);
    void Shake();
    void PlayIdleClosed();
    engine::Routine GlideCameraToDoor();

    engine::Ref<AnimationsController> animControl;
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ClickHandler> doorClickHandler;
    std::vector<engine::Ref<ItemsContainer>> swingsContainers;
    engine::Ref<OverlapInteraction> overlapInteraction; // of the space behind the door
    engine::Ref<ItemsContainer> treeItemsContainer;
    float scrollSpeed = 20; // units a second
    engine::Ref<engine::Object> cameraMoveTarget;
};

} // namespace VidorudIvode
