#pragma once

#include "game/core/names/AnimationName.h"
#include "game/items/actions/FlagActions.h"

#include <vector>

namespace VidorudIvode {

/// A held item that turns into another when a certain avatar animation reaches its replace event.
class ActionReplaceItemByAnimation final : public FlagAction {
public:
    /// The new item, or null when the animation has no entry.
    ItemDraggable* ReplaceItem(AnimationName animationName);

    void Fields(engine::FieldVisitor& f) override;

private:
    struct ReplaceItemData {
        engine::Ref<ItemDraggable> item;
        AnimationName animationName{};

        void Fields(engine::FieldVisitor& f);
    };

    std::vector<ReplaceItemData> data;
};

} // namespace VidorudIvode
