#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/items/actions/FlagActions.h"
#include "game/placement/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationsController;

/// On a tap carries its tray away, destroys the food and tableware on it, and brings the rest back.
class CafeteriaRobotController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnClick();
    void MoveOut();
    void ClearTray();
    void MoveHome();
    void PutBackOnTray(ItemDraggable& item);
    bool IsClearable(const ItemBase& item) const;

    engine::Ref<ItemsContainer> container; // the tray
    engine::Ref<PlacementBase> placement;  // takes what lay on a cleared item
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<engine::Object> moveVisual;
    engine::Ref<engine::Object> startPosition;
    engine::Ref<engine::Object> endPosition;
    float moveTimer = 0;   // seconds each way
    float delayReturn = 0; // seconds at the far end
    engine::Ref<AnimationsController> animController;
    std::string clickAnim;
    std::string idleAnim;
    std::string movingStartAnim; // on the way to the start position
    std::string movingEndAnim;   // on arrival there
    std::string movingBackAnim;  // on the way out
    std::vector<ItemDestroyableType> itemDestroyableTypes{ItemDestroyableType::Food, ItemDestroyableType::Cutlery,
                                                          ItemDestroyableType::Dinnerware, ItemDestroyableType::Cup};

    bool hasSequenceStarted = false; // from the tap until the return begins
    int moveTweenId = -1;
};

} // namespace VidorudIvode
