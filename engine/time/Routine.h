#pragma once

#include <coroutine>
#include <cstdint>
#include <functional>
#include <optional>
#include <utility>

namespace engine {

/// Handle of a started routine; 0 is the null handle.
using RoutineId = uint64_t;

struct Strand; // one chain of routines that wait for each other

namespace detail {

struct PromiseBase {
    Strand* strand = nullptr;
    std::coroutine_handle<> awaitedBy;

    std::suspend_always initial_suspend() noexcept { return {}; }
    [[noreturn]] void unhandled_exception() noexcept { std::terminate(); }

    struct Return {
        bool await_ready() noexcept { return false; }
        template <class P>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<P> ended) noexcept
        {
            const auto next = ended.promise().awaitedBy;
            return next ? next : std::noop_coroutine();
        }
        void await_resume() noexcept {}
    };
    Return final_suspend() noexcept { return {}; }
};

template <class T>
struct Promise : PromiseBase {
    std::optional<T> result;
    template <class U>
    void return_value(U&& value)
    {
        result.emplace(std::forward<U>(value));
    }
};
template <>
struct Promise<void> : PromiseBase {
    void return_void() noexcept {}
};

} // namespace detail

/// A coroutine for timed work:
///
///     Routine Door::Open()
///     {
///         PlaySound();
///         co_await Seconds(0.5f);
///         co_await Swing(90);        // another routine, in full
///         OnOpened();
///     }
///
/// It begins when it is started (Component::StartRoutine) or awaited. Pass values, not references,
/// and never write it as a capturing lambda: both dangle after the first wait.
template <class T>
class [[nodiscard]] Task {
public:
    struct promise_type : detail::Promise<T> {
        Task get_return_object() { return Task(std::coroutine_handle<promise_type>::from_promise(*this)); }
    };

    Task(Task&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    Task& operator=(Task&& other) noexcept
    {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Task()
    {
        if (handle)
            handle.destroy();
    }

    bool await_ready() const noexcept { return false; }
    template <class P>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<P> by) noexcept
    {
        handle.promise().awaitedBy = by;
        handle.promise().strand = by.promise().strand;
        return handle;
    }
    T await_resume()
    {
        if constexpr (!std::is_void_v<T>)
            return std::move(*handle.promise().result);
    }

private:
    friend class Routines;
    explicit Task(std::coroutine_handle<promise_type> handle) : handle(handle) {}
    std::coroutine_handle<promise_type> handle;
};

using Routine = Task<void>;

namespace detail {

/// Suspends the strand until the frame in which `wait` is over.
struct Wait {
    enum class For : uint8_t { Frame, EndOfFrame, GameTime, RealTime, Condition };
    For what;
    double seconds = 0;
    std::function<bool()> condition;

    bool await_ready() const { return what == For::Condition && condition(); }
    template <class P>
    void await_suspend(std::coroutine_handle<P> at)
    {
        Suspend(*at.promise().strand, at);
    }
    void await_resume() const noexcept {}

private:
    void Suspend(Strand& strand, std::coroutine_handle<> at);
};

} // namespace detail

inline auto NextFrame() { return detail::Wait{detail::Wait::For::Frame}; }
inline auto EndOfFrame() { return detail::Wait{detail::Wait::For::EndOfFrame}; } // after drawing
/// Game time; 0 is the next frame.
inline auto Seconds(float seconds) { return detail::Wait{detail::Wait::For::GameTime, seconds}; }
inline auto RealSeconds(float seconds) { return detail::Wait{detail::Wait::For::RealTime, seconds}; }
/// Does not suspend if the condition already holds; otherwise it is tested once a frame.
inline auto Until(std::function<bool()> condition)
{
    return detail::Wait{detail::Wait::For::Condition, 0, std::move(condition)};
}

/// Starts a routine without an owner: it runs until it returns or the run ends.
RoutineId StartRoutine(Routine routine);

} // namespace engine
