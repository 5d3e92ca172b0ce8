#include "game/puzzles/painting/DrawingFiles.h"

#include "engine/core/Log.h"
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "game/core/records/DataManager.h"

#include <filesystem>

using engine::Background;
namespace fs = std::filesystem;

namespace VidorudIvode {

namespace {

std::optional<std::string> PathOf(const std::string& name)
{
    if (name.empty() || name.find_first_of(std::string_view("/\\\0", 3)) != std::string::npos) {
        engine::LogError("'{}' is not a valid drawing name", name);
        return std::nullopt;
    }
    return fmt::format("{}/{}/{}.png", engine::Folders::Get().data, DataManager::FREE_DRAWINGS_FOLDER_NAME, name);
}

std::error_code WritePng(const std::string& path, const engine::Image& image)
{
    std::error_code error;
    fs::create_directories(fs::path(path).parent_path(), error);
    const std::vector<char> png = image.ToPng();
    return error ? error : engine::Files::Write(path, {png.data(), png.size()});
}

} // namespace

std::optional<engine::Image> DrawingFiles::Read(const std::string& name)
{
    const auto path = PathOf(name);
    if (!path)
        return std::nullopt;
    Background::WaitFor(*path);
    std::string bytes;
    if (engine::Files::Read(*path, bytes) == std::errc::no_such_file_or_directory)
        return std::nullopt;
    auto image = engine::Image::FromPng(bytes);
    if (!image)
        engine::LogError("The drawing '{}' cannot be read", name);
    return image;
}

void DrawingFiles::Write(const std::string& name, engine::Image image)
{
    const auto path = PathOf(name);
    if (!path)
        return;
    Background::Do(
        *path, [path = *path, image = std::move(image)] { return WritePng(path, image); },
        [name](std::error_code error) {
            if (error)
                engine::LogError("The drawing '{}' was not saved: {}", name, error.message());
        });
}

void DrawingFiles::Delete(const std::string& name)
{
    if (const auto path = PathOf(name))
        Background::Do(*path, [path = *path] {
            std::error_code missing;
            fs::remove(path, missing);
        });
}

void DrawingFiles::WaitFor(const std::string& name)
{
    if (const auto path = PathOf(name))
        Background::WaitFor(*path);
}

} // namespace VidorudIvode
