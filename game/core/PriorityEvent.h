#pragma once

#include "engine/core/Delegate.h"

#include <algorithm>
#include <vector>

namespace VidorudIvode {

/// An event whose subscribers are called by ascending priority, then in order of subscription. Handlers may subscribe
/// and unsubscribe during a raise; no subscriber is called twice.
template <class... Args>
class PriorityEvent {
public:
    using Callback = engine::Delegate<Args...>;

    void Subscribe(Callback callback, int priority)
    {
        const auto place = std::ranges::upper_bound(eventActions, priority, {}, &EventAction::priority);
        eventActions.insert(place, {std::move(callback), priority, ++lastId});
    }
    /// Removes the most recent subscription of this callback.
    void Unsubscribe(const Callback& callback)
    {
        auto latest = eventActions.end();
        for (auto action = eventActions.begin(); action != eventActions.end(); ++action)
            if (action->callback == callback && (latest == eventActions.end() || action->id > latest->id))
                latest = action;
        if (latest != eventActions.end())
            eventActions.erase(latest);
    }
    void UnsubscribeAll() { eventActions.clear(); }

    void Invoke(Args... args)
    {
        std::vector<int> called;
        const auto isNext = [&](const EventAction& action) {
            return action.callback.IsLive() && std::ranges::find(called, action.id) == called.end();
        };
        for (auto next = std::ranges::find_if(eventActions, isNext); next != eventActions.end();
             next = std::ranges::find_if(eventActions, isNext)) {
            called.push_back(next->id);
            const Callback callback = next->callback;
            callback(args...);
        }
    }

private:
    struct EventAction {
        Callback callback;
        int priority;
        int id;
    };
    std::vector<EventAction> eventActions; // sorted by priority
    int lastId = 0;
};

} // namespace VidorudIvode
