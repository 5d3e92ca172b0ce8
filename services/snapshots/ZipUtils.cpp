/*
 * Packs a folder into a zip archive and unpacks archives from a file or from memory, using libzip.
 * Both kinds of extraction end in ExtractToDirectory, and zipping runs through WriteArchive. The
 * helpers throw through Require, and Logged turns the exception into a log line and false. libzip
 * objects sit in a Handle until libzip takes them over, so a throw halfway releases what is still
 * owned.
 */
#include "services/snapshots/ZipUtils.h"

#include "engine/platform/Files.h"
#include "services/base/KivoLogger.h"

#include <utime.h>
#include <zip.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <memory>
#include <stdexcept>
#include <vector>

namespace fs = std::filesystem;

namespace Kivorra::Utils {

namespace {

/// The end-of-directory record alone. libzip writes no file at all for an archive without entries.
constexpr std::string_view kEmptyArchive("PK\5\6\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0", 22);

struct Release {
    // Discarding drops the changes not yet written, so a failure before zip_close leaves no new
    // archive behind.
    void operator()(zip_t* archive) const { zip_discard(archive); }
    void operator()(zip_file_t* file) const { zip_fclose(file); }
    void operator()(zip_source_t* source) const { zip_source_free(source); }
};
template <class T>
using Handle = std::unique_ptr<T, Release>;

void Require(bool holds, std::string_view otherwise)
{
    if (!holds)
        throw std::runtime_error(std::string(otherwise));
}

void Require(bool holds, zip_t* archive)
{
    if (!holds)
        throw std::runtime_error(zip_strerror(archive));
}

/// Errors are exceptions inside this file only.
template <class Work>
bool Logged(std::string_view messageStart, Work work)
{
    // Exceptions of std::filesystem and std::system_error derive from runtime_error and end here
    // too. Others, such as std::bad_alloc, pass on to the caller.
    try {
        work();
        return true;
    } catch (const std::runtime_error& error) {
        Logging::KivoLogger::LogError(fmt::format("{}{}", messageStart, error.what()));
        return false;
    }
}

void AddFile(zip_t* archive, const fs::path& file, const std::string& name, unsigned level)
{
    // libzip reads the file during zip_close, so it must stay in place until then. Length -1 means
    // up to its end.
    Handle<zip_source_t> source(zip_source_file(archive, file.c_str(), 0, -1));
    const zip_int64_t index = source ? zip_file_add(archive, name.c_str(), source.get(), ZIP_FL_ENC_GUESS) : -1;
    Require(index >= 0, archive);
    static_cast<void>(source.release()); // the archive owns it now
    Require(zip_set_file_compression(archive, zip_uint64_t(index), ZIP_CM_DEFLATE, level) == 0, archive);
}

void WriteArchive(const fs::path& folder, const std::string& file, unsigned level, bool includeBaseFolder)
{
    std::vector<fs::path> paths(fs::recursive_directory_iterator(folder), {});
    std::ranges::sort(paths);
    Handle<zip_t> archive(zip_open(file.c_str(), ZIP_CREATE | ZIP_EXCL, nullptr));
    Require(archive != nullptr, file + " already exists, or cannot be created");
    for (const fs::path& path : paths) {
        // For the folder /a/town, the file /a/town/x/y is named x/y, or town/x/y with the base
        // folder. The path came through fs::canonical and has no trailing slash, which would make
        // parent_path return the folder itself.
        const std::string name = path.lexically_relative(includeBaseFolder ? folder.parent_path() : folder);
        if (!fs::is_directory(path))
            AddFile(archive.get(), path, name, level);
        else if (fs::is_empty(path))
            Require(zip_dir_add(archive.get(), name.c_str(), ZIP_FL_ENC_GUESS) >= 0, archive.get());
    }
    // On failure libzip keeps the archive open, so the handle must still own it when this throws.
    Require(zip_close(archive.get()) == 0, archive.get());
    static_cast<void>(archive.release()); // closing has freed it
    if (paths.empty())
        Require(!engine::Files::Write(file, kEmptyArchive), file + " cannot be written");
}

void ExtractToFile(zip_t* archive, const zip_stat_t& entry, const fs::path& file)
{
    Require(!fs::exists(fs::symlink_status(file)), file.string() + " already exists");
    const Handle<zip_file_t> in(zip_fopen_index(archive, entry.index, 0));
    Require(in != nullptr, archive);
    std::ofstream out(file, std::ios::binary);
    char buffer[4096];
    zip_int64_t count = 0;
    // count ends at 0 after the last byte and at -1 on a read error. If the stream fails first,
    // count stays positive and the check of out reports it.
    while (out && (count = zip_fread(in.get(), buffer, sizeof buffer)) > 0)
        out.write(buffer, count);
    // Closing flushes the rest, so a full disk shows in out before it is checked.
    out.close();
    Require(count >= 0, zip_file_strerror(in.get()));
    Require(out.good(), file.string() + " cannot be written");
    // Set after closing, as writing would change the time again.
    const utimbuf times{entry.mtime, entry.mtime};
    ::utime(file.c_str(), &times); // a failure only loses the modification time
}

void ExtractToDirectory(std::span<const char> bytes, const fs::path& folder)
{
    // libzip does not copy the bytes, so they must outlive the archive.
    Handle<zip_source_t> source(zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr));
    const Handle<zip_t> archive(bytes.empty() ? nullptr : zip_open_from_source(source.get(), ZIP_RDONLY, nullptr));
    Require(archive != nullptr, "not a zip archive, or a damaged one");
    static_cast<void>(source.release()); // the archive owns it now

    // The trailing slash matters: with the folder /a/b, the entry ../bc/x becomes /a/bc/x, which
    // begins with /a/b but not with /a/b/.
    const std::string root = (fs::absolute(folder) / "").lexically_normal();
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); ++i) {
        zip_stat_t entry;
        Require(zip_stat_index(archive.get(), zip_uint64_t(i), 0, &entry) == 0, archive.get());
        const fs::path target = (fs::path(root) / entry.name).lexically_normal();
        Require(target.native().starts_with(root), fmt::format("the entry {} lies outside the folder", entry.name));
        // A folder entry d/ gives a target ending in a slash, whose parent_path is d itself, so
        // this line creates it and no file follows.
        fs::create_directories(target.parent_path());
        if (target.has_filename())
            ExtractToFile(archive.get(), entry, target);
    }
}

constexpr std::string_view kExtractFailed = "ZipUtils::Extract, Failed unzipping archive with message: ";

} // namespace

bool ZipUtils::Zip(const std::string& folder, const std::string& archive, unsigned level, bool includeBaseFolder)
{
    return Logged("ZipUtils::Zip, Failed zipping folder with message: ",
                  [&] { WriteArchive(fs::canonical(folder), archive, level, includeBaseFolder); });
}

bool ZipUtils::Extract(const std::string& archive, const std::string& folder)
{
    return Logged(kExtractFailed, [&] {
        std::string bytes;
        if (const std::error_code error = engine::Files::Read(archive, bytes))
            throw std::system_error(error, archive);
        ExtractToDirectory(bytes, folder);
    });
}

bool ZipUtils::ExtractBytes(std::span<const char> archive, const std::string& folder)
{
    return Logged(kExtractFailed, [&] { ExtractToDirectory(archive, folder); });
}

} // namespace Kivorra::Utils
