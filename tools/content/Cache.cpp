#include "tools/content/Cache.h"

#include "tools/content/Files.h"

#include <fmt/format.h>

#include <algorithm>
#include <exception>
#include <functional>

namespace content {

namespace fs = std::filesystem;

namespace {

void AddText(const fs::path& path, std::string& text)
{
    if (!fs::is_directory(path)) {
        text += ReadFile(path);
        return;
    }
    std::vector<fs::path> files;
    for (const auto& entry : fs::directory_iterator(path))
        files.push_back(entry.path());
    std::ranges::sort(files);
    for (const fs::path& file : files)
        AddText(file, text);
}

} // namespace

Cache::Cache(fs::path folder, std::initializer_list<const char*> sources) : folder(std::move(folder))
{
    std::string code;
    for (const char* source : sources)
        AddText(fs::path(SOURCE_DIR) / source, code);
    codeHash = std::hash<std::string>()(code);
}

fs::path Cache::FileOf(std::string_view key) const
{
    return folder / fmt::format("{:016x}-{:016x}", codeHash, std::hash<std::string_view>()(key));
}

std::optional<std::vector<char>> Cache::Find(std::string_view key) const
{
    try {
        const fs::path file = FileOf(key);
        if (!fs::exists(file))
            return {};
        fs::last_write_time(file, fs::file_time_type::clock::now());
        const std::string bytes = ReadFile(file);
        return std::vector<char>(bytes.begin(), bytes.end());
    } catch (const std::exception&) {
        return {};
    }
}

void Cache::Store(std::string_view key, const std::vector<char>& bytes) const
{
    try {
        WriteFile(FileOf(key), bytes);
    } catch (const std::exception&) { // the build is only slower next time
    }
}

void Cache::DropOld(const fs::path& folder)
{
    const auto limit = fs::file_time_type::clock::now() - std::chrono::days(3);
    std::vector<fs::path> old;
    std::error_code gone; // ignored: another build may be deleting them too
    for (const auto& entry : fs::directory_iterator(folder, gone))
        if (entry.last_write_time(gone) < limit)
            old.push_back(entry.path());
    for (const fs::path& file : old)
        fs::remove(file, gone);
}

} // namespace content
