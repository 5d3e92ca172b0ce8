/*
 * Fills in the data, preferences and content folders that the caller left empty, and creates the
 * first two. Set stores the completed paths and Get hands them out, so Set has to come first.
 */
#include "engine/platform/Folders.h"

#include "engine/core/PerRun.h"

#include <cstdlib>
#include <filesystem>

namespace engine {

namespace {

PerRun<Folders> folders;

constexpr const char* kAppFolder = "town";

/// The folder in the environment variable, or `usual` under the home folder.
std::filesystem::path UserFolder(const char* variable, const char* usual)
{
    // A relative path counts as unset, as the XDG base directory specification demands.
    if (const char* named = std::getenv(variable); named && *named == '/')
        return named;
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home && *home ? home : "/tmp") / usual;
}

// The link leads to the running binary, so the content is found whatever the working directory is.
std::filesystem::path ExecutableFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }

} // namespace

const Folders& Folders::Get() { return *folders; }

void Folders::Set(Folders wanted) { *folders = Complete(std::move(wanted)); }

Folders Folders::Complete(Folders wanted)
{
    if (wanted.data.empty())
        wanted.data = UserFolder("XDG_DATA_HOME", ".local/share") / kAppFolder;
    if (wanted.preferences.empty())
        wanted.preferences = UserFolder("XDG_CONFIG_HOME", ".config") / kAppFolder;
    if (wanted.content.empty())
        wanted.content = ExecutableFolder() / "content";
    std::error_code ignored; // later writes report the error
    std::filesystem::create_directories(wanted.data, ignored);
    std::filesystem::create_directories(wanted.preferences, ignored);
    return wanted;
}

} // namespace engine
