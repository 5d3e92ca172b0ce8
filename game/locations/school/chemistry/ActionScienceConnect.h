#pragma once

#include "game/items/actions/ActionBase.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// One of a pair of items that merge into a third: a battery and a bulb.
class ActionScienceConnect final : public ActionBase {
public:
    bool IsConnecting() const { return isConnecting; }

    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase&) override { isConnecting = false; }

    void Fields(engine::FieldVisitor& f) override;

private:
    struct ItemConnection {
        std::string ConnectableId; // the partner's template name
        engine::Ref<ItemDraggable> ConnectedResultPrefab;

        void Fields(engine::FieldVisitor& f);
    };

    const ItemConnection* FindConnection(ItemBase& other) const;

    std::vector<ItemConnection> itemConnections;
    bool isConnecting = false;
};

} // namespace VidorudIvode
