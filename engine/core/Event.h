#pragma once

#include "engine/core/Ref.h"

#include <algorithm>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

class FieldVisitor;

/// What the remote and tests hear of any event, whatever its arguments.
class EventBase {
public:
    EventBase() = default;
    EventBase(const EventBase&) = delete;
    EventBase& operator=(const EventBase&) = delete;

    /// Called before the subscribers on every raise; one watcher at a time.
    void Watch(std::function<void()> newWatcher)
    {
        watcher = newWatcher ? std::make_unique<std::function<void()>>(std::move(newWatcher)) : nullptr;
    }

protected:
    std::unique_ptr<std::function<void()>> watcher;
};

/// A list of subscribers, called in order of subscription. A subscription is a target and its
/// method, is removed by the same pair, and ends with its target. While the event is being
/// raised, handlers may subscribe (heard from the next raise on), unsubscribe (at once) and destroy.
template <class... Args>
class Event : public EventBase {
public:
    Event() = default;
    Event(const Event&) : EventBase() {} // a copy of a component starts without subscribers
    Event& operator=(const Event&) { return *this; }

    template <class T, class C>
        requires std::derived_from<T, C>
    void Add(T* target, void (C::*method)(Args...))
    {
        AddEntry(Entry(LifeOf(target), MethodKey(static_cast<C*>(target), method),
                       [object = static_cast<C*>(target), method](Args... args) { (object->*method)(args...); }));
    }
    /// A lambda that lives as long as its owner; removed with RemoveAll.
    template <class T, class F>
        requires std::invocable<F, Args...>
    void Add(T* owner, F function)
    {
        AddEntry(Entry(LifeOf(owner), Key{}, std::move(function)));
    }
    void Add(void (*function)(Args...)) { AddEntry(Entry(LifeId{}, FunctionKey(function), function)); }

    /// Ends the latest subscription of the pair.
    template <class T, class C>
        requires std::derived_from<T, C>
    void Remove(T* target, void (C::*method)(Args...))
    {
        RemoveEntry(MethodKey(static_cast<C*>(target), method));
    }
    void Remove(void (*function)(Args...)) { RemoveEntry(FunctionKey(function)); }
    void RemoveAll(const Referable* target)
    {
        if (list)
            for (Entry& entry : list->entries)
                if (entry.owner == target->Life())
                    entry.ended = true;
        Tidy();
    }
    void Clear()
    {
        if (list)
            for (Entry& entry : list->entries)
                entry.ended = true;
        Tidy();
    }

    bool HasSubscribers() const
    {
        return list && std::ranges::any_of(list->entries, [](const Entry& e) { return e.IsLive(); });
    }

    void operator()(Args... args)
    {
        if (watcher)
            (*watcher)();
        if (!list || list->entries.empty())
            return;
        const std::shared_ptr<List> held = list; // the event itself may go while it is raised
        ++held->raising;
        for (size_t i = 0, count = held->entries.size(); i < count; ++i)
            if (held->entries[i].IsLive()) {
                const auto call = held->entries[i].call; // a subscription may move the entries
                (*call)(args...);
            }
        --held->raising;
        held->Tidy();
    }

private:
    struct Key {
        const void* target = nullptr;
        unsigned char method[2 * sizeof(void*)] = {};
        bool operator==(const Key&) const = default;
    };
    struct Entry {
        template <class F>
        Entry(LifeId owner, Key key, F f)
            : owner(owner), key(key), call(std::make_shared<std::function<void(Args...)>>(std::move(f)))
        {
        }
        bool IsLive() const { return !ended && (owner.index == 0 || lives::IsAlive(owner)); }

        LifeId owner;
        Key key;
        bool ended = false;
        std::shared_ptr<std::function<void(Args...)>> call;
    };
    struct List {
        std::vector<Entry> entries;
        int raising = 0;
        void Tidy()
        {
            if (raising == 0)
                std::erase_if(entries, [](const Entry& e) { return !e.IsLive(); });
        }
    };

    template <class T>
    static LifeId LifeOf(T* target)
    {
        if constexpr (std::derived_from<T, Referable>)
            return target->Life();
        else
            return dynamic_cast<const Referable&>(*target).Life();
    }
    template <class C>
    static Key MethodKey(const C* target, void (C::*method)(Args...))
    {
        Key key{target};
        static_assert(sizeof method <= sizeof key.method);
        std::memcpy(key.method, &method, sizeof method);
        return key;
    }
    static Key FunctionKey(void (*function)(Args...))
    {
        Key key;
        std::memcpy(key.method, &function, sizeof function);
        return key;
    }

    void AddEntry(Entry entry)
    {
        if (!list)
            list = std::make_shared<List>();
        list->Tidy();
        list->entries.push_back(std::move(entry));
    }
    void RemoveEntry(const Key& key)
    {
        if (!list)
            return;
        const auto latest = std::find_if(list->entries.rbegin(), list->entries.rend(),
                                         [&](const Entry& e) { return !e.ended && e.key == key; });
        if (latest != list->entries.rend())
            latest->ended = true;
        list->Tidy();
    }
    void Tidy()
    {
        if (list)
            list->Tidy();
    }

    std::shared_ptr<List> list;
};

} // namespace engine
