#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"

namespace VidorudIvode {
class ItemIDMapperContainer;
}

namespace VidorudIvode::BabyMonitor {

class BabyMonitorsManager;

struct ConnectionItemID {
    std::string ConnectedItemID; // empty while unpaired
    void Fields(engine::FieldVisitor& f);
};

/// One half of a baby monitor. It is registered with the manager while its item is switched on,
/// and saves the instance id of its partner.
class BabyMonitorItem : public engine::Component, public SavableComponent<ConnectionItemID> {
public:
    ItemID& GetItemID() const;
    bool IsConnectableItem(const ItemID& id) const;

    const std::string& ConnectedItemID() const { return record.ConnectedItemID; }
    void SetConnectedItem(std::string id);
    virtual void RemoveConnectedItem() { SetConnectedItem({}); }

    ConnectionItemID State() const override;
    void Restore(const ConnectionItemID& loaded) override;
    ComponentState IsModified() const override { return componentState; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;
    void Destroyed() override;

protected:
    virtual void AddConnection(BabyMonitorsManager& manager, const std::string& id) = 0;
    virtual void RemoveConnection(BabyMonitorsManager& manager, const std::string& id) = 0;
    void Disconnect();

private:
    void Initialize();
    void Connect();

    engine::Ref<ItemBase> selfItem;
    engine::Ref<ItemIDMapperContainer> connectableItems; // the kinds of partner that it accepts

    ConnectionItemID record;
    ComponentState componentState = ComponentState::Unmodified;
    bool isInitialized = false;
    std::string registeredID; // empty while the manager does not know it
};

} // namespace VidorudIvode::BabyMonitor
