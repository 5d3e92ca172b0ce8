/*
 * Keeps one half of a baby monitor in step with its item. Once the saved items are loaded,
 * Initialize hooks the item's enable and disable events, and these lead to Connect and Disconnect,
 * which reach the manager through the subclass. The manager answers through SetConnectedItem,
 * which updates the record that is saved.
 */
#include "game/photos/monitors/BabyMonitorItem.h"

#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemIDMapper.h"
#include "game/photos/monitors/BabyMonitorsManager.h"
#include "game/saving/SavableItemsManager.h"

namespace VidorudIvode::BabyMonitor {

void ConnectionItemID::Fields(engine::FieldVisitor& f)
{
    f({"ConnectedItemID", "<ConnectedItemID>k__BackingField"}, ConnectedItemID);
}

void BabyMonitorItem::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("connectableItems", connectableItems);
    f.Shown("ConnectedItemID", record.ConnectedItemID);
}

void BabyMonitorItem::Validate()
{
    AutoSerializerItems::Require(selfItem, *this, "selfItem");
    AutoSerializerItems::Require(connectableItems, *this, "connectableItems");
}

void BabyMonitorItem::Started() { SavableItemsManager::OnItemsLoaded().Subscribe(this, &BabyMonitorItem::Initialize); }

void BabyMonitorItem::Initialize()
{
    // A second run would add both handlers again.
    if (std::exchange(isInitialized, true))
        return;
    selfItem->OnEnableObjectState.Add(this, &BabyMonitorItem::Connect);
    selfItem->OnDisableObjectState.Add(this, &BabyMonitorItem::Disconnect);
    // The handlers were added just now, so an item that is already active has to be connected by
    // hand.
    if (selfItem->GetObject().IsActive())
        Connect();
}

void BabyMonitorItem::Destroyed()
{
    if (selfItem->IsBeingDestroyed()) // not when the scene unloads: that keeps the pairing
        Disconnect();
}

void BabyMonitorItem::Connect()
{
    // Without a manager registeredID stays empty, so the next enable event can try again.
    BabyMonitorsManager* manager = BabyMonitorsManager::Instance();
    if (!manager || !registeredID.empty())
        return;
    registeredID = selfItem->InstanceID();
    AddConnection(*manager, registeredID);
}

void BabyMonitorItem::Disconnect()
{
    // An item that was not registered passes an empty id, which the manager matches to nothing, so
    // repeated calls do no harm.
    const std::string id = std::exchange(registeredID, {});
    if (BabyMonitorsManager* manager = BabyMonitorsManager::Instance())
        RemoveConnection(*manager, id);
}

ItemID& BabyMonitorItem::GetItemID() const { return selfItem->GetItemID(); }
bool BabyMonitorItem::IsConnectableItem(const ItemID& id) const { return connectableItems->IsMatchingID(id); }

void BabyMonitorItem::SetConnectedItem(std::string id)
{
    // Pairing a saved couple again sets the same id, and that must not count as a change to save.
    if (id == record.ConnectedItemID)
        return;
    record.ConnectedItemID = std::move(id);
    componentState = ComponentState::Modified;
}

void BabyMonitorItem::Restore(const ConnectionItemID& loaded) { record = loaded; }
ConnectionItemID BabyMonitorItem::State() const { return record; }

} // namespace VidorudIvode::BabyMonitor
