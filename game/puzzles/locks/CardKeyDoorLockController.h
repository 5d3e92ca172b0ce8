#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

class ILockable;
class PositionRecorder;

/// A card slot that keeps a door unlocked while a card sits in it. Nothing is saved here: the card
/// is restored into the slot like any item.
class CardKeyDoorLockController final : public engine::Component {
public:
    /// Raised whenever a card arrives, also a restored one.
    engine::Event<> OnUnlock;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void SetLock(bool locked, bool onSceneStart);
    void OnCardPlacementStart(ItemBase& card, bool onSceneStart);
    void OnCardPlaced(ItemBase& card, bool onSceneStart);
    void OnCardInserted(bool onSceneStart);
    void OnCardRemoved(ItemBase& card);

    engine::Ref<ItemsContainer> cardkeyContainer;
    engine::Ref<ILockable> lockable;
    engine::Ref<PositionRecorder> positionRecorder; // optional: slides the card in
    bool resetRotationOnRemove = false;
};

} // namespace VidorudIvode
