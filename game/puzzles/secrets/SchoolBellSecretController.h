#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// A bell that drops a note with a code at the first tap.
class SchoolBellSecretController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnClick();

    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ItemDraggable> spawnPrefab;
    engine::Ref<engine::Object> spawnTargetPos;
    std::vector<engine::Ref<OverlapInteraction>> disableOverlapInteractions; // must not catch the note
};

} // namespace VidorudIvode
