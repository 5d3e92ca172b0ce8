#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"

#include <map>
#include <string>
#include <vector>

namespace VidorudIvode {
class TrashBinController;
}

namespace Delivery {

class DeliveryController;

/// Replaces the order when one of its items can no longer be found in town.
class DeliverySceneItemsTacker final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void LateUpdate() override;

private:
    /// Once a frame at most, however many items go.
    void RequestCheck() { SetFrames(true); }
    void OnItemDestroy(VidorudIvode::ItemBase& item);
    std::vector<VidorudIvode::ItemBase*> ItemsHereAndInShops() const;
    bool IsElsewhere(const VidorudIvode::ItemDraggable& wanted);
    bool IsInBin(const VidorudIvode::ItemBase& item) const;

    engine::Ref<DeliveryController> deliveryController;
    engine::Ref<VidorudIvode::TrashBinController> trashBinController;

    std::map<std::string, std::string> elsewhere; // by template, the id of the item that was found
};

} // namespace Delivery
