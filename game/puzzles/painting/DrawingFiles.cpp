/*
 * Keeps drawings as PNG files, and writes and deletes them in the background. A new picture is
 * first entered in the map of unwritten drawings, then encoded and written by a job; its
 * completion removes the entry, or marks it as failed for the next save to retry. Read looks in
 * that map before the disk, so it sees a picture whose file is not finished. Paths serve as keys
 * for both the map and the background jobs.
 */
#include "game/puzzles/painting/DrawingFiles.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "game/core/records/DataManager.h"
#include "game/saving/SavableItemsManager.h"
#include "services/snapshots/GameSnapshotController.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <memory>

using engine::Background;
using Kivorra::SavedDataManager::GameSnapshotController;
namespace fs = std::filesystem;

namespace VidorudIvode {

namespace {

std::optional<std::string> PathOf(const std::string& name)
{
    // The length is given because the set itself contains a zero character, at which a plain
    // literal would end.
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

/// The drawings that are not on disk yet, by path. One that cannot be written stays here, and each save retries it.
class UnwrittenDrawings : public engine::Referable {
public:
    UnwrittenDrawings()
    {
        SavableItemsManager::OnSaving().Add(this, &UnwrittenDrawings::Retry);
        // Pictures of the replaced data must neither hide the new files nor be retried over them.
        GameSnapshotController::OnReplaced().Add(this, [this] { drawings.clear(); });
    }

    void Write(const std::string& path, std::shared_ptr<const engine::Image> image)
    {
        // Entered before the job starts, so Read finds it at once; a new entry also clears
        // hasFailed.
        drawings[path] = {image};
        Background::Do(
            path, [path, image] { return WritePng(path, *image); },
            [self = engine::Ref(this), path, image](std::error_code error) {
                if (self)
                    self->OnWritten(path, *image, error);
            });
    }
    void Drop(const std::string& path) { drawings.erase(path); }
    std::vector<std::string> Names() const
    {
        std::vector<std::string> names;
        // Undoes PathOf: only the last extension goes, so a.b.png gives a.b.
        for (const auto& [path, drawing] : drawings)
            names.push_back(fs::path(path).stem());
        return names;
    }
    const engine::Image* Find(const std::string& path) const
    {
        const auto found = drawings.find(path);
        return found == drawings.end() ? nullptr : found->second.image.get();
    }

private:
    struct Unwritten {
        std::shared_ptr<const engine::Image> image;
        bool hasFailed = false;
    };

    void OnWritten(const std::string& path, const engine::Image& image, std::error_code error)
    {
        if (error && error != lastError) // a full disk is logged only once
            engine::LogError("{}: {}: drawings are kept in memory only, and are lost on exit", path, error.message());
        // A success resets this, so the same error is logged again if it comes back.
        lastError = error;
        // Compared by address: if B was handed in while A was being written, A's result must not
        // remove B's entry.
        if (Find(path) != &image) // deleted, or drawn on since
            return;
        if (error)
            drawings[path].hasFailed = true;
        else
            drawings.erase(path);
    }

    void Retry()
    {
        // Write assigns to a key that exists, so the iteration stays valid. It also resets
        // hasFailed, so a retry under way is not started twice.
        for (const auto& [path, drawing] : drawings)
            if (drawing.hasFailed)
                Write(path, drawing.image);
    }

    std::map<std::string, Unwritten> drawings;
    std::error_code lastError;
};
engine::PerRun<UnwrittenDrawings> unwritten;

} // namespace

std::optional<engine::Image> DrawingFiles::Read(const std::string& name)
{
    const auto path = PathOf(name);
    if (!path)
        return std::nullopt;
    if (const engine::Image* image = unwritten->Find(*path))
        return *image;
    Background::WaitFor(*path); // a deletion may be under way
    std::string bytes;
    // A missing file just means that there is no drawing, so nothing is logged.
    if (engine::Files::Read(*path, bytes) == std::errc::no_such_file_or_directory)
        return std::nullopt;
    auto image = engine::Image::FromPng(bytes);
    if (!image)
        engine::LogError("The drawing '{}' cannot be read", name);
    return image;
}

void DrawingFiles::Write(const std::string& name, engine::Image image)
{
    if (const auto path = PathOf(name))
        unwritten->Write(*path, std::make_shared<const engine::Image>(std::move(image)));
}

void DrawingFiles::Delete(const std::string& name)
{
    const auto path = PathOf(name);
    if (!path)
        return;
    // Dropped first, so that Read and Retry no longer find the picture and a write that ends late
    // changes nothing in the map.
    unwritten->Drop(*path);
    Background::Do(*path, [path = *path] {
        // Taken only to keep remove from throwing; the file may never have been written.
        std::error_code missing;
        fs::remove(path, missing);
    });
}

void DrawingFiles::DeleteUnwritten(const std::vector<std::string>& keptItems)
{
    // Names returns its own list, so Delete can erase entries during the loop. Drawings already
    // written are not in that list.
    for (const std::string& name : unwritten->Names())
        if (std::ranges::find(keptItems, name) == keptItems.end())
            Delete(name);
}

void DrawingFiles::WaitFor(const std::string& name)
{
    if (const auto path = PathOf(name))
        Background::WaitFor(*path);
}

} // namespace VidorudIvode
