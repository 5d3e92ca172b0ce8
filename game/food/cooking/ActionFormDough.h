#pragma once

#include "game/food/cooking/ContactWorkAction.h"
#include "game/items/actions/FlagActions.h"

#include <vector>

namespace VidorudIvode {

class ActionCook;

/// Dough that a rolling pin turns into one of its other shapes.
class ActionFormDough : public ContactWorkAction {
public:
    bool CanInteractWith(ItemBase& tool) const override;
    /// Replaces the dough at once. A shape made by an avatar's animation is not reported to analytics.
    void SpawnFormedDough(bool createdWithAnimation);

    void Fields(engine::FieldVisitor& f) override;

protected:
    void FinishWork() override { SpawnFormedDough(false); }

private:
    std::vector<engine::Ref<ItemDraggable>> prefabList; // may list its own template, which is never picked
};

/// A shape that can be rolled again only while it is raw.
class ActionFormBun final : public ActionFormDough {
public:
    bool CanInteractWith(ItemBase& tool) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<ActionCook> actionCook;
};

/// Marks a rolling pin.
class ActionInitiateFormDough final : public FlagAction {
public:
    bool CanInteractWith(ItemBase& item) const override;
};

} // namespace VidorudIvode
