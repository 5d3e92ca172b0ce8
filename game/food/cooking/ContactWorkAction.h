#pragma once

#include "engine/time/Routine.h"
#include "game/items/actions/PendingCalls.h"

namespace VidorudIvode {

/// Resting food that a carried tool works on. The contact time adds up over separate contacts.
class ContactWorkAction : public ActionBase, public IContactWork {
public:
    bool IsWorkingOn(const ItemBase&) const override { return workRoutine != 0; }
    void StartAction(ItemBase& tool) override;
    void StopAction(ItemBase& tool) override;

protected:
    virtual void FinishWork() = 0;

    float workAfter = 1.5f; // seconds; subclasses list it under their own name

private:
    engine::Routine Work(engine::Ref<ItemBase> tool);

    float currentActiveTime = 0;
    engine::RoutineId workRoutine = 0;
};

} // namespace VidorudIvode
