#pragma once

#include <utility>

namespace engine {

/// One run of the game in this process, from start to quit. Tests make several, one after another.
class Run {
public:
    Run();
    ~Run();
    Run(const Run&) = delete;
    Run& operator=(const Run&) = delete;

private:
    template <class T>
    friend class PerRun;
    /// Registers a cleanup for the end of the run. Cleanups run in reverse order.
    static void AtEnd(void (*drop)(void*), void* what);
};

/// Static state: constructed on first use, destroyed when the run of the game ends.
template <class T>
class PerRun {
public:
    constexpr PerRun() = default;
    PerRun(const PerRun&) = delete;
    PerRun& operator=(const PerRun&) = delete;

    T& Get()
    {
        if (!value) {
            value = new T();
            Run::AtEnd([](void* self) { delete std::exchange(static_cast<PerRun*>(self)->value, nullptr); }, this);
        }
        return *value;
    }
    T& operator*() { return Get(); }
    T* operator->() { return &Get(); }
    bool Exists() const { return value != nullptr; }

private:
    T* value = nullptr;
};

} // namespace engine
