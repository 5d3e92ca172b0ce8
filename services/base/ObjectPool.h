/*
 * Hands out idle objects before making new ones. The pool owns only the idle ones; Get passes
 * ownership to the caller, and Release takes it back.
 */
#pragma once

#include <cassert>
#include <functional>
#include <memory>
#include <vector>

namespace Kivorra::Utils {

/// A pool of reusable objects.
template <class T>
class ObjectPool {
public:
    using Hook = std::function<void(T&)>;

    /// `onGet` is called for each object handed out, `onRelease` for each one returned.
    explicit ObjectPool(std::function<std::unique_ptr<T>()> objectFactory, Hook onGet = {}, Hook onRelease = {},
                        size_t initialCapacity = 0, size_t maxCount = 100)
        : objectFactory(std::move(objectFactory)),
          onGet(std::move(onGet)),
          onRelease(std::move(onRelease)),
          maxCount(maxCount)
    {
        // The parameter of the same name has been moved from, so this-> is needed to reach the
        // member.
        assert(this->objectFactory);
        // Objects made in advance skip both hooks, and maxCount does not limit them.
        while (pool.size() < initialCapacity)
            pool.push_back(this->objectFactory());
    }

    std::unique_ptr<T> Get()
    {
        std::unique_ptr<T> item;
        if (pool.empty()) {
            item = objectFactory();
        } else {
            item = std::move(pool.back());
            pool.pop_back();
        }
        if (onGet)
            onGet(*item);
        return item;
    }
    void Release(std::unique_ptr<T> item)
    {
        assert(item);
        if (onRelease)
            onRelease(*item);
        // A full pool lets the item be destroyed on return, after onRelease has run.
        if (pool.size() < maxCount)
            pool.push_back(std::move(item));
    }

    size_t Count() const { return pool.size(); } // idle objects
    void Clear() { pool.clear(); }

private:
    std::vector<std::unique_ptr<T>> pool;
    std::function<std::unique_ptr<T>()> objectFactory;
    Hook onGet;
    Hook onRelease;
    size_t maxCount;
};

} // namespace Kivorra::Utils
