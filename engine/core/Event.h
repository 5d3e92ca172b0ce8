#pragma once

#include "engine/core/Delegate.h"

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// A parameterless method that content refers to by name.
struct NamedMethod {
    Ref<Referable> target;
    std::string name;
    void (*call)(Referable& target, const std::string& name) = nullptr;
};

/// The listeners that ignore an event's arguments: the remote, tests, and methods wired in content.
class EventBase {
public:
    EventBase() = default;
    EventBase(const EventBase&) = delete;
    EventBase& operator=(const EventBase&) = delete;

    /// Sets the single watcher, which is called first on every raise.
    void Watch(std::function<void()> newWatcher) { Others().watcher = std::move(newWatcher); }

    /// Called before the subscribers. Unlike those, they are copied with the event's owner.
    void Wire(std::vector<NamedMethod> methods) { Others().wired = std::move(methods); }
    std::vector<NamedMethod> Wired() const { return others ? others->wired : std::vector<NamedMethod>(); }

protected:
    void TellOthers() const
    {
        if (!others)
            return;
        const Listeners told = *others; // copied: a handler may destroy the event
        if (told.watcher)
            told.watcher();
        for (const NamedMethod& method : told.wired)
            if (method.target)
                method.call(*method.target, method.name);
    }
    bool IsWired() const { return others && !others->wired.empty(); }

private:
    struct Listeners {
        std::function<void()> watcher;
        std::vector<NamedMethod> wired;
    };
    Listeners& Others()
    {
        if (!others)
            others = std::make_unique<Listeners>();
        return *others;
    }
    std::unique_ptr<Listeners> others; // allocated on demand
};

/// A list of subscribers, called in order of subscription. A subscription is a target and its
/// method; it is removed by the same pair, or when the target is destroyed:
///
///     door.OnOpened.Add(this, &Lamp::Shine);
///
/// A raise calls the live subscribers that it had when it began. Handlers may subscribe,
/// unsubscribe and destroy anything, themselves included.
template <class... Args>
class Event : public EventBase {
public:
    Event() = default;
    Event(const Event&) : EventBase() {} // a copy of a component starts without subscribers
    Event& operator=(const Event&) { return *this; }

    /// Takes a target and a method, an owner and a lambda, or a free function.
    template <class... Callee>
        requires std::constructible_from<Delegate<Args...>, Callee...>
    void Add(Callee... callee)
    {
        if (!list)
            list = std::make_shared<List>();
        if (list->entries.size() == list->entries.capacity()) // amortised: there may be thousands
            list->Tidy();
        list->entries.push_back({Delegate<Args...>(callee...)});
    }

    /// Removes the most recent matching subscription.
    template <class... Callee>
        requires std::constructible_from<Delegate<Args...>, Callee...>
    void Remove(Callee... callee)
    {
        if (!list)
            return;
        const Delegate<Args...> wanted(callee...);
        const auto latest = std::find_if(list->entries.rbegin(), list->entries.rend(), [&](const Entry& entry) {
            return entry.endedIn == 0 && entry.callee == wanted;
        });
        if (latest != list->entries.rend())
            latest->endedIn = list->raises + 1;
        list->Tidy();
    }
    void RemoveAll(const Referable* target)
    {
        RemoveWhere([&](const Entry& entry) { return entry.callee.Owner() == target->Life(); });
    }
    void Clear()
    {
        RemoveWhere([](const Entry&) { return true; });
    }

    bool HasSubscribers() const
    {
        return IsWired() || (list && std::ranges::any_of(list->entries, [](const Entry& e) {
                                 return e.endedIn == 0 && e.callee.IsLive();
                             }));
    }

    void operator()(Args... args)
    {
        const std::shared_ptr<List> held = list; // a handler may destroy the event
        TellOthers();
        if (!held || held->entries.empty())
            return;
        const uint64_t raise = ++held->raises;
        ++held->running;
        for (size_t i = 0, count = held->entries.size(); i < count; ++i)
            if (const Entry& entry = held->entries[i]; entry.endedIn == 0 || entry.endedIn > raise) {
                const Delegate<Args...> callee = entry.callee; // copied: Add may reallocate the entries
                callee(args...);
            }
        --held->running;
        held->Tidy();
    }

private:
    struct Entry {
        Delegate<Args...> callee;
        uint64_t endedIn = 0; // the first raise that skips this entry; 0 while subscribed
    };
    struct List {
        std::vector<Entry> entries;
        uint64_t raises = 0;
        int running = 0;
        void Tidy()
        {
            if (running == 0)
                std::erase_if(entries, [](const Entry& e) { return e.endedIn != 0 || !e.callee.IsLive(); });
        }
    };

    template <class F>
    void RemoveWhere(F&& isMeant)
    {
        if (!list)
            return;
        for (Entry& entry : list->entries)
            if (entry.endedIn == 0 && isMeant(entry))
                entry.endedIn = list->raises + 1;
        list->Tidy();
    }

    std::shared_ptr<List> list;
};

} // namespace engine
