#pragma once

#include <functional>
#include <memory>
#include <string>
#include <type_traits>

namespace engine {

/// File work and other long work beside the game's thread. It gets copies of all it needs, and
/// hands its result back on the game's thread, with one of the next frames:
///
///     Background::Do(
///         path, [path, text] { return Files::Write(path, text); },
///         [self = Ref(this)](std::error_code error) { if (self) self->OnWritten(error); });
class Background {
public:
    /// Work on one path is done piece by piece in the order of these calls, that on different paths
    /// side by side.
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

    /// Returns when nothing is left to do on this path. Results come with the frame, as ever.
    static void WaitFor(const std::string& path);
    /// Returns when nothing is left to do, also of what follows from results: before the run ends.
    static void Finish();

private:
    static void Begin(const std::string& path, std::function<void()> work, std::function<void()> done);
};

} // namespace engine
