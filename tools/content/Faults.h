#pragma once

#include <mutex>
#include <string>
#include <vector>

namespace engine {
struct Problem;
}

namespace content {

/// Content errors, formatted as "file:line: what". Add is thread-safe.
class Faults {
public:
    /// Line 0 means the whole file.
    void Add(const std::string& file, int line, const std::string& what);
    void Add(const std::string& file, const std::vector<engine::Problem>& problems);
    bool Any() const { return !lines.empty(); }
    /// Sorted by file and line, without duplicates. What is wrong in several scenes, as with a shared template, stands
    /// at the first.
    std::vector<std::string> Lines() const;

private:
    struct Fault {
        std::string file;
        int line;
        std::string what;
        auto operator<=>(const Fault&) const = default;
    };
    std::mutex mutex;
    std::vector<Fault> lines;
};

} // namespace content
