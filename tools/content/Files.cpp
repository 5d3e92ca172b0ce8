#include "tools/content/Files.h"

#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <fstream>
#include <unistd.h>

namespace content {

namespace fs = std::filesystem;

std::string ReadFile(const fs::path& file)
{
    std::ifstream in;
    in.exceptions(std::ios::failbit | std::ios::badbit);
    in.open(file, std::ios::binary);
    std::string bytes(fs::file_size(file), '\0');
    in.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return bytes;
}

void WriteFile(const fs::path& file, std::span<const char> bytes)
{
    if (fs::exists(file) && fs::file_size(file) == bytes.size() && std::ranges::equal(ReadFile(file), bytes))
        return;
    fs::create_directories(file.parent_path());
    static std::atomic<int> count = 0; // unique temporary name for concurrent writers
    const fs::path aside = fmt::format("{}.{}-{}", file.string(), getpid(), ++count);
    std::ofstream out;
    out.exceptions(std::ios::failbit | std::ios::badbit);
    out.open(aside, std::ios::binary);
    out.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    out.close();
    fs::rename(aside, file);
}

} // namespace content
