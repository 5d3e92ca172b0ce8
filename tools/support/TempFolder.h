#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

/// An empty temporary folder, deleted with this object. Uses /dev/shm if possible.
class TempFolder {
public:
    TempFolder()
    {
        char inMemory[] = "/dev/shm/town-test-XXXXXX", onDisk[] = "/tmp/town-test-XXXXXX";
        const char* made = mkdtemp(inMemory);
        path = made ? made : mkdtemp(onDisk);
    }
    ~TempFolder()
    {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    const std::string& Path() const { return path; }
    std::string operator/(std::string_view name) const { return path + "/" + std::string(name); }

private:
    std::string path;
};
