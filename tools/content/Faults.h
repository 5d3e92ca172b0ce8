#pragma once

#include <mutex>
#include <string>
#include <vector>

namespace content {

/// What is wrong in the content, as "file:line: what". Any thread may add to it.
class Faults {
public:
    /// Line 0 stands for the whole file.
    void Add(const std::string& file, int line, const std::string& what);
    bool Any() const { return !lines.empty(); }
    /// Sorted by file and line, each once.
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
