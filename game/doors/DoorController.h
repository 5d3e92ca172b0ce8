#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Dictionary.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

class ClickActionStateChanger;

ENGINE_ENUM(DoorConnectionType, OpenTogether = 0)

/// A hinged door within a room: a cupboard's, a locker's. State 0 of its state changer is closed,
/// every other state open. What lies behind it cannot be used while it is closed.
class DoorController final : public engine::Component {
public:
    bool IsClosed() const { return isClosed; }
    /// Raised for every state that is applied, changed or not.
    engine::Event<> OnDoorStateChanged;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnStateChanged(int newState, bool playerClicked);
    void SetClosed(bool closed);
    void SetContentsDisabled(ItemsContainer& container, bool disabled);
    void UpdateConnectedDoors();
    void OnConnectedDoorAction(int state);

    engine::Vec2 openedColliderOffset;
    engine::Vec2 openedColliderSize;
    engine::Ref<engine::Object> closedGO;
    engine::Ref<engine::Object> openedGO;
    engine::Ref<BoundsCollider> boundsCollider;
    engine::Ref<ClickActionStateChanger> clickStateChanger;
    std::vector<engine::Ref<OverlapInteraction>> closedBlockInteractions;
    std::vector<engine::Ref<engine::Object>> openedBlockClickColliders; // active while closed
    std::vector<engine::Ref<ItemsContainer>> containersBehindDoors;
    bool fullyDisableItemsAfterClosing = false; // hides them, too
    engine::Dictionary<DoorConnectionType, std::vector<engine::Ref<DoorController>>> connectedDoors;

    engine::Vec2 closedColliderOffset;
    engine::Vec2 closedColliderSize;
    bool isClosed = false;
    bool isUpdatingConnectedDoors = false; // it is being set by a connected door, and does not pass that on
};

} // namespace VidorudIvode
