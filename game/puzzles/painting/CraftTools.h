#pragma once

#include "game/items/actions/FlagActions.h"
#include "game/items/actions/PendingCalls.h"

#include <vector>

namespace VidorudIvode {

/// An item that a tool replaces with one of its prepared results.
class CraftReceiver : public FlagAction {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    std::vector<engine::Ref<ItemDraggable>> replacePrefabs;
};

/// An outline that a pencil colours in. A result that can be painted takes the tool's colour.
class ActionPencilReceive final : public CraftReceiver {
public:
    void Color(ItemBase& tool);
};

/// Paper that scissors cut.
class ActionScissorsReceive final : public CraftReceiver {
public:
    void Cut();
};

class ActionPencilProvide final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase&) override {}
};

class ActionScissorsProvide final : public DelayedAction {
public:
    bool CanInteractWith(ItemBase& item) const override;

protected:
    void Perform(ItemBase& item) override;
};

} // namespace VidorudIvode
