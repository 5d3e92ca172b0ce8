#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Keeps its object behind the items of some containers in z, so that those are touched first.
class ColliderPriorityController final : public engine::Component {
public:
    static void PushBoundsBack(engine::Transform& transform, const std::vector<ItemBase*>& items);

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    const std::vector<engine::Ref<ItemsContainer>>& Containers();
    void OnContentChanged(ItemBase& item);
    void PushBack();

    std::vector<engine::Ref<ItemsContainer>> touchPriorityContainers;
};

} // namespace VidorudIvode
