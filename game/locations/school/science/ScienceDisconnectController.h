#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/SpawnAreaInfo.h"

#include <vector>

namespace VidorudIvode {

/// A kit that falls apart into its pieces on a tap.
class ScienceDisconnectController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void OnClickAction();

    engine::Ref<ItemBase> selfItem;
    engine::Ref<ClickHandler> clickHandler;
    std::vector<engine::Ref<ItemDraggable>> onDisconnectSpawnItems;
    SpawnAreaInfo spawnOriginInfo;
    SpawnAreaInfo spawnTargetInfo;
};

} // namespace VidorudIvode
