#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <system_error>

/// Single record files on disk, for RecordFiles and its journal. A `file` is a full path.
namespace VidorudIvode::RecordDisk {

/// The full path of a path in the data folder.
std::string FullPath(std::string_view path);

/// The content of a file that holds this text.
std::string Wrap(std::string_view text);
/// The text in a file's content; nullopt if the content is damaged.
std::optional<std::string_view> Unwrap(std::string_view content);

bool IsMissing(std::error_code error);
/// True unless the file or folder is known not to exist. What cannot be examined may be there.
bool MayExist(const std::string& path);
/// Deletes a file, or a folder with all in it. Nothing can have a name that is too long, so that is no error.
std::error_code Remove(const std::string& path);
/// Renames the file to *.damaged.
void SetAside(const std::string& file);
/// Creates the folder if necessary.
std::error_code Write(const std::string& file, std::string_view text);
std::error_code WritePlain(const std::string& file, const std::string& content);
/// True if the file already holds that text. An unreadable file is set aside.
bool IsWritten(const std::string& file, std::string_view text);

} // namespace VidorudIvode::RecordDisk
