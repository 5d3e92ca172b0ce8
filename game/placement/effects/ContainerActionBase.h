#pragma once

#include "engine/core/Event.h"
#include "engine/reflection/Dictionary.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// An effect that a receiver applies, while it is switched on, to every item in its container chain:
/// heat, water, x-rays. It drives one action of each item.
class ContainerActionBase : public engine::Component {
public:
    void EnableContainer();
    void DisableContainer();
    bool IsActive() const { return isActive; }

    // Raised before the items' actions are started or stopped.
    engine::Event<> OnEnableContainerStart;
    engine::Event<> OnDisableContainerStart;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

protected:
    using Items = std::vector<engine::Ref<ItemBase>>;

    /// The action that this effect drives, or null to leave the item alone.
    virtual ActionBase* GetActionForItem(ItemBase& item) const = 0;
    /// Gets the arriving item and everything stacked in it.
    virtual void HandleNewItemPlacementToChain(const Items& items);
    virtual void StartActionForItem(ActionBase& action, ItemBase& item);
    virtual void StopActionForItem(ActionBase& action, ItemBase& item);

    engine::Ref<ItemsContainer> container;

private:
    using Handler = void (ContainerActionBase::*)(ActionBase&, ItemBase&);

    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);
    void ForEachRecord(Handler handler);

    bool shouldEnableContainerOnStart = false;
    bool isActive = false;
    engine::Dictionary<engine::Ref<ItemBase>, engine::Ref<ActionBase>> itemActionDict;
};

} // namespace VidorudIvode
