/*
 * Reads, writes and renames single record files, and frames their text in a fixed head, a length
 * and an end marker. Write wraps the text and passes it to WritePlain, which creates folders only
 * after a write has failed for lack of one. Write replaces an existing file without looking at it,
 * so IsWritten has to be called first if damaged content is to be kept.
 */
#include "game/core/records/RecordDisk.h"

#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/reflection/Document.h"

#include <filesystem>

namespace fs = std::filesystem;
using engine::Files;

namespace VidorudIvode::RecordDisk {

namespace {

constexpr std::string_view kSetAside = ".damaged"; // suffix

// A file is one string in the binary format [MS-NRBF]: the stream header and string record marker, the length in 7-bit
// groups (lowest first), the text, and the end marker.
constexpr std::string_view kHead("\0\1\0\0\0\xFF\xFF\xFF\xFF\1\0\0\0\0\0\0\0\6\1\0\0\0", 22);
constexpr char kEnd = 0x0B;

/// Creates the folder, setting aside any file that is in its way.
std::error_code MakeFolder(const fs::path& folder)
{
    std::error_code error;
    if (fs::create_directories(folder, error); !error)
        return {};
    // Walks up from the folder and renames each plain file found in the path. The length test
    // stops at the data folder, which is itself left alone.
    for (fs::path at = folder; at.string().size() > engine::Folders::Get().data.size(); at = at.parent_path()) {
        std::error_code ignored;
        if (fs::exists(at, ignored) && !fs::is_directory(at, ignored))
            SetAside(at);
    }
    error.clear();
    fs::create_directories(folder, error);
    return error;
}

bool IsRecord(std::string_view text)
{
    const auto parsed = engine::Document::Parse(text);
    const auto* document = std::get_if<engine::Document>(&parsed);
    return document && document->Root().IsMap();
}

} // namespace

std::string FullPath(std::string_view path) { return fmt::format("{}/{}", engine::Folders::Get().data, path); }

std::string Wrap(std::string_view text)
{
    std::string content(kHead);
    // Six more bytes: up to five for the length and one for the end marker.
    content.reserve(kHead.size() + text.size() + 6);
    size_t length = text.size();
    // Each byte holds seven bits, and the high bit says that more follow; the cast drops the bits
    // above. A length of 300 gives 0xAC (44 + 128), then 0x02.
    for (; length >= 128; length >>= 7)
        content += static_cast<char>(length | 128);
    content += static_cast<char>(length);
    return content.append(text) + kEnd;
}

// The result is a view into `content`, so it must not outlive it.
std::optional<std::string_view> Unwrap(std::string_view content)
{
    size_t at = kHead.size(), length = 0;
    if (!content.starts_with(kHead))
        return {};
    // Five groups at most, at shifts 0 to 28. The bytes 0xAC 0x02 give 44 + (2 << 7) = 300.
    for (int shift = 0; shift < 35 && at < content.size(); shift += 7) {
        const auto byte = static_cast<unsigned char>(content[at++]);
        length |= static_cast<size_t>(byte & 127) << shift;
        // The text and end marker must fill the rest exactly, so a file that is cut short or has
        // bytes appended is refused.
        if (byte < 128)
            return at + length + 1 == content.size() && content.back() == kEnd
                       ? std::optional(content.substr(at, length))
                       : std::nullopt;
    }
    return {};
}

bool IsMissing(std::error_code error)
{
    // The second error arises when a plain file stands where a parent folder should be.
    return error == std::errc::no_such_file_or_directory || error == std::errc::not_a_directory;
}

bool MayExist(const std::string& path)
{
    std::error_code ignored;
    // Looks at a link itself, not its target, so a dangling link still counts as there. An error
    // other than "not found" gives a different type and so yields true.
    return fs::symlink_status(path, ignored).type() != fs::file_type::not_found;
}

std::error_code Remove(const std::string& path)
{
    std::error_code error;
    fs::remove_all(path, error);
    return error == std::errc::filename_too_long ? std::error_code() : error;
}

void SetAside(const std::string& file)
{
    std::error_code ignored; // the following write reports any error
    std::string kept = file + std::string(kSetAside);
    // Finds a free name so that an earlier damaged copy is not replaced: ".damaged", then
    // ".damaged2", ".damaged3".
    for (int number = 2; fs::exists(kept, ignored); ++number)
        kept = fmt::format("{}{}{}", file, kSetAside, number);
    fs::rename(file, kept, ignored);
    engine::LogWarning("{} cannot be read; it is kept as {}", file, kept);
}

std::error_code Write(const std::string& file, std::string_view text) { return WritePlain(file, Wrap(text)); }

std::error_code WritePlain(const std::string& file, const std::string& content)
{
    const std::error_code error = Files::Write(file, content);
    // Success also returns here, since no error is not a missing path.
    if (!IsMissing(error))
        return error;
    const std::error_code folderError = MakeFolder(fs::path(file).parent_path());
    return folderError ? folderError : Files::Write(file, content);
}

bool IsWritten(const std::string& file, std::string_view text)
{
    std::string old;
    const std::error_code error = Files::Read(file, old);
    if (IsMissing(error))
        return false;
    const auto oldText = error ? std::nullopt : Unwrap(old);
    // A damaged file gives nullopt, which differs from every text, even an empty one.
    if (oldText == text)
        return true;
    // An empty file has nothing worth keeping. A file with an intact frame is still set aside if
    // its text is not a JSON map, while a valid record with other text is left to be overwritten.
    if (error || (!old.empty() && !(oldText && IsRecord(*oldText))))
        SetAside(file);
    return false;
}

} // namespace VidorudIvode::RecordDisk
