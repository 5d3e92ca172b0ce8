/*
 * Delays a call for each partner item and lets it be cancelled before it is due. Start stores the
 * partner with its tween id, and the entry goes when the tween fires or Cancel is called.
 * DelayedAction uses this to run Perform only if the contact was not stopped first.
 */
#include "game/items/actions/PendingCalls.h"

#include "engine/time/Tween.h"
#include "game/items/ItemBase.h"
#include "game/placement/InteractionsController.h"

#include <algorithm>
#include <utility>

using engine::Ref;
using engine::Tween;

namespace VidorudIvode {

void PendingCalls::Start(engine::Component& owner, ItemBase& partner, float seconds,
                         std::function<void(ItemBase&)> call)
{
    if (Contains(partner))
        return;
    const int tweenId = Tween::Call(owner, seconds, [this, &owner, item = Ref(partner), call = std::move(call)] {
        // Erased before the call, so the call itself can start a new one for the same partner.
        std::erase_if(calls, [&](const Call& pending) { return !pending.partner || pending.partner == item; });
        if (item && !item->DestroyCallbackAdded() && !owner.IsBeingDestroyed())
            call(*item);
    });
    calls.push_back({partner, tweenId});
}

bool PendingCalls::Cancel(const ItemBase& partner)
{
    const auto found = std::ranges::find_if(calls, [&](const Call& call) { return call.partner == &partner; });
    if (found == calls.end())
        return false;
    // The tween does not check the list, so erasing the entry alone would still let the call run.
    Tween::Cancel(found->tweenId);
    calls.erase(found);
    return true;
}

bool PendingCalls::Contains(const ItemBase& partner) const
{
    return std::ranges::any_of(calls, [&](const Call& call) { return call.partner == &partner; });
}

bool PendingCalls::IsEmpty() const
{
    // Entries of destroyed partners can linger until a tween fires, so they do not count.
    return std::ranges::all_of(calls, [](const Call& call) { return !call.partner; });
}

void DelayedAction::StartAction(ItemBase& partner)
{
    pendingCalls.Start(*this, partner, Delay(), [this](ItemBase& item) {
        InteractionsController::NoteWork(*selfItem, item);
        Perform(item);
    });
}

} // namespace VidorudIvode
