/*
 * Reads, writes, lists and replaces whole files through stdio and POSIX calls. Every write goes to
 * a neighbouring file with the kAside suffix, which is then renamed over the target; List leaves
 * out names with that suffix. WriteThrough and Sync add a flush to the disk, unless the shared
 * waitForDisk flag is off.
 */
#include "engine/platform/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <memory>

namespace engine {

namespace {

constexpr const char* kAside = ".new"; // suffix of temporary files

// Reads errno, so it must come directly after the failed call, before another call can change it.
std::error_code LastError() { return {errno, std::generic_category()}; }

struct Closer {
    void operator()(std::FILE* file) const { std::fclose(file); }
};

class Folder {
public:
    explicit Folder(const std::string& path) : handle(::open(path.c_str(), O_RDONLY | O_DIRECTORY)) {}
    ~Folder()
    {
        if (handle >= 0)
            ::close(handle);
    }
    Folder(const Folder&) = delete;
    Folder& operator=(const Folder&) = delete;

    const int handle;
};

// Atomic because the file operations may run on several threads at once.
std::atomic<bool> waitForDisk = true;

enum class Until { Written, OnDisk };

// On failure the target keeps its old content and the temporary file is removed. Two simultaneous
// writes to one path would share the same temporary name, so callers must keep them apart.
std::error_code WriteAside(const std::string& path, std::string_view content, Until until)
{
    const std::string aside = path + kAside;
    std::FILE* file = std::fopen(aside.c_str(), "wb");
    if (!file)
        return LastError();
    // fflush comes before fsync, which only covers data that has left the stdio buffer.
    const bool written = std::fwrite(content.data(), 1, content.size(), file) == content.size() &&
                         (until == Until::Written || (std::fflush(file) == 0 && ::fsync(::fileno(file)) == 0));
    std::error_code error = written ? std::error_code() : LastError();
    // Closing flushes what is still buffered, so a full disk may show up only here. An earlier
    // error takes precedence.
    if (std::fclose(file) != 0 && !error)
        error = LastError();
    if (!error && std::rename(aside.c_str(), path.c_str()) != 0)
        error = LastError();
    if (error)
        ::unlink(aside.c_str());
    return error;
}

} // namespace

std::error_code Files::Read(const std::string& path, std::string& content)
{
    const std::unique_ptr<std::FILE, Closer> file(std::fopen(path.c_str(), "rb"));
    if (!file)
        return LastError();
    content.clear();
    char part[16384];
    // fread returns 0 at the end and on an error alike; ferror tells them apart afterwards.
    while (const size_t count = std::fread(part, 1, sizeof part, file.get()))
        content.append(part, count);
    return std::ferror(file.get()) ? LastError() : std::error_code();
}

std::error_code Files::Write(const std::string& path, std::string_view content)
{
    return WriteAside(path, content, Until::Written);
}

std::error_code Files::WriteThrough(const std::string& path, std::string_view content)
{
    const Until until = waitForDisk ? Until::OnDisk : Until::Written;
    const std::string folder = path.substr(0, path.rfind('/'));
    std::error_code error = WriteAside(path, content, until);
    if (error == std::errc::no_such_file_or_directory) { // deleted while the game runs
        std::filesystem::create_directories(folder, error);
        // Overwrites the result of create_directories: if the folder could not be made, this
        // second attempt fails and reports that.
        error = WriteAside(path, content, until);
    }
    if (!error && until == Until::OnDisk)
        ::fsync(Folder(folder).handle); // make the rename durable too
    return error;
}

void Files::Sync(const std::string& folder)
{
    if (waitForDisk)
        ::syncfs(Folder(folder).handle);
}

void Files::SetWaitForDisk(bool on) { waitForDisk = on; }

std::error_code Files::List(const std::string& folder, std::vector<std::string>& names)
{
    std::error_code error;
    names.clear();
    // The error_code overloads keep the iteration from throwing. `gone` takes the error of an
    // entry that vanishes meanwhile, which is then skipped rather than ending the list.
    for (std::filesystem::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
        if (std::error_code gone; entry->is_regular_file(gone) && entry->path().extension() != kAside)
            names.push_back(entry->path().filename());
    std::ranges::sort(names);
    return error;
}

int64_t Files::CreationTime(const std::string& path)
{
    struct statx status{};
    if (::statx(AT_FDCWD, path.c_str(), 0, STATX_BTIME | STATX_MTIME, &status) != 0)
        return 0;
    // The mask says which fields were really filled in; not every file system records a birth
    // time.
    const statx_timestamp time = (status.stx_mask & STATX_BTIME) ? status.stx_btime : status.stx_mtime;
    // For example, 2 s and 500,000,000 ns give 2500.
    return time.tv_sec * 1000 + time.tv_nsec / 1'000'000;
}

std::error_code Files::Replace(const std::string& path, const std::string& finished, const std::string& backup)
{
    // The old file first gets a second name, which then replaces the backup. `path` itself stays
    // in place until the final rename, so there is no moment without it.
    const std::string link = backup + kAside;
    ::unlink(link.c_str());
    if (::link(path.c_str(), link.c_str()) == 0) {
        if (std::rename(link.c_str(), backup.c_str()) != 0)
            return LastError();
        ::unlink(link.c_str()); // rename keeps the link if both names are the same file (after a crash)
    } else if (errno != ENOENT) {
        // A disk without hard links, as with FAT, gets a copy. If there is no space for that, the older backup stays.
        if (std::string old; !Read(path, old))
            Write(backup, old);
    }
    return std::rename(finished.c_str(), path.c_str()) == 0 ? std::error_code() : LastError();
}

} // namespace engine
