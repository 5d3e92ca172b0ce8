/*
 * Declares a component that swaps matching items in a container, with the filter and the
 * replacement settings it uses.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/items/ItemBase.h"
#include "game/items/spawning/ItemFilter.h"
#include "game/items/spawning/ItemReplacement.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

class ShakeEffect;

/// Replaces the matching items that are placed into a container.
class ItemReplaceContainer final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnItemPlaced(ItemBase& item);

    engine::Ref<ItemsContainer> container;
    // The fields that describe the replacement are loaded into this object; firstStaysInPlace is
    // not among them and keeps this value.
    ItemReplacement replacement{.firstStaysInPlace = true};
    std::vector<engine::Ref<ShakeEffect>> shakeEffects;
    ItemFilter filter;

    // True while an item is being swapped, so that nested arrivals are passed over.
    bool isReplacing = false;
};

} // namespace VidorudIvode
