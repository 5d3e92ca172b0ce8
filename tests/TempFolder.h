/*
 * Makes a uniquely named folder under /tmp for a test and removes it with its contents on
 * destruction.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

/// An empty folder that goes with this.
class TempFolder {
public:
    TempFolder()
    {
        // A writable array, as mkdtemp replaces the X's in place.
        char name[] = "/tmp/town-test-XXXXXX";
        path = mkdtemp(name);
    }
    ~TempFolder()
    {
        // Keeps remove_all from throwing inside a destructor.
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
