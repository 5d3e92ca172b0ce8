#include "tools/content/Cache.h"

#include "tools/content/Files.h"

#include <fmt/format.h>

#include <algorithm>
#include <functional>

namespace content {

namespace fs = std::filesystem;

namespace {

/// The text of the sources that draw and pack: what other code made is made anew.
std::string ReadCode()
{
    const fs::path top = SOURCE_DIR;
    std::vector<fs::path> files{top / "engine/render/PageFormat.cpp", top / "engine/render/Image.cpp"};
    for (const auto& entry : fs::recursive_directory_iterator(top / "tools"))
        if (entry.path().extension() == ".cpp" || entry.path().extension() == ".h")
            files.push_back(entry.path());
    std::ranges::sort(files);
    std::string code;
    for (const fs::path& file : files)
        code += ReadFile(file);
    return code;
}

} // namespace

Cache::Cache(fs::path folder) : folder(std::move(folder)), code(ReadCode()) {}

fs::path Cache::FileOf(std::string_view key)
{
    const std::string name = fmt::format("{:016x}", std::hash<std::string>()(code + std::string(key)));
    const std::lock_guard lock(mutex);
    used.insert(name);
    return folder / name;
}

std::optional<std::vector<char>> Cache::Find(std::string_view key)
{
    const fs::path file = FileOf(key);
    if (!fs::exists(file))
        return {};
    const std::string bytes = ReadFile(file);
    return std::vector<char>(bytes.begin(), bytes.end());
}

void Cache::Store(std::string_view key, const std::vector<char>& bytes) { WriteFile(FileOf(key), bytes); }

void Cache::DropUnused()
{
    if (!fs::exists(folder))
        return;
    std::vector<fs::path> unused;
    for (const auto& entry : fs::directory_iterator(folder))
        if (!used.contains(entry.path().filename()))
            unused.push_back(entry.path());
    for (const fs::path& file : unused)
        fs::remove(file);
}

} // namespace content
