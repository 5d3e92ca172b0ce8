#pragma once

#include <functional>
#include <memory>
#include <string>
#include <type_traits>

namespace engine {

/// Runs file I/O and other slow work on worker threads. The work must capture its data by value.
/// The callback gets the result on the main thread in a later frame:
///
///     Background::Do(
///         path, [path, text] { return Files::Write(path, text); },
///         [self = Ref(this)](std::error_code error) { if (self) self->OnWritten(error); });
class Background {
public:
    /// Jobs with the same path run one at a time, in call order.
    /// Jobs with different paths run in parallel.
    template <class Work, class Done>
    static void Do(const std::string& path, Work work, Done done)
    {
        using Result = std::invoke_result_t<Work>;
        if constexpr (std::is_void_v<Result>) {
            Begin(path, std::move(work), std::move(done));
        } else {
            auto result = std::make_shared<Result>();
            Begin(
                path, [result, work = std::move(work)]() mutable { *result = work(); },
                [result, done = std::move(done)]() mutable { done(std::move(*result)); });
        }
    }
    template <class Work>
    static void Do(const std::string& path, Work work)
    {
        Do(path, std::move(work), [](auto&&...) {});
    }

    /// Blocks until all jobs for this path are done. Their callbacks still run in the next frame.
    static void WaitFor(const std::string& path);
    /// Blocks until all jobs, their callbacks and any follow-up jobs are done. Call before the run ends.
    static void Finish();

private:
    static void Begin(const std::string& path, std::function<void()> work, std::function<void()> done);
};

} // namespace engine
