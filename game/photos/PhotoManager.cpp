/*
 * Writes camera pictures to PNG files and shares them as sprites through loadedPhotos, which has
 * one entry per name. The first holder of a name creates the entry and starts a background read;
 * OnRead stores the sprite and hands it to the holders listed by then, while later ones get it
 * directly. The entry goes with its last holder. Taking a photo picks a free name, writes the
 * file, advances the index and then clears the holders of that name. A name finds its kind by the
 * stem it contains, so photoFilesInfo must list the kinds in use.
 */
#include "game/photos/PhotoManager.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Image.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/core/records/UnusedPictures.h"
#include "game/photos/CameraExtension.h"
#include "game/photos/CapturePhotoSettingsSO.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <utility>

using engine::Ref;
using engine::Sprite;

namespace VidorudIvode {

namespace {

// The pivot is the middle of the lower edge, so scaling a photo leaves that edge in place.
constexpr engine::Vec2 kBottomCenter{0.5f, 0};
constexpr int kPrintHeight = 150; // pixels of a photo on a print, on a screen with 2160 rows

/// The same relative path serves the resources and the data folder.
std::string GetResourceFilePath(const std::string& name, DirectoryName subDirectory)
{
    if (subDirectory == DirectoryName::None)
        return fmt::format("{}/{}", DataManager::PHOTOS_ROOT_FOLDER_NAME, name);
    return fmt::format("{}/{}/{}", DataManager::PHOTOS_ROOT_FOLDER_NAME, engine::NameOf(subDirectory), name);
}

std::optional<std::string> ReadPhotoFile(const std::string& path)
{
    std::string bytes;
    if (engine::Files::Read(path, bytes))
        return std::nullopt;
    return bytes;
}

bool WritePhotoFile(const std::string& photoName, DirectoryName subDirectory, std::string_view bytes)
{
    const std::string path = PhotoManager::GetFilePath(photoName, subDirectory);
    engine::Background::WaitFor(path); // ReadSmall may write it too
    std::error_code error;
    // A folder that already exists is no error here, so only a real failure skips the write.
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    if (!error)
        error = engine::Files::Write(path, bytes);
    if (error)
        engine::LogError("The photo {} cannot be written: {}", path, error.message());
    return !error;
}

/// Null if the bytes do not begin with a PNG file. For any thread, as opposed to making a sprite.
std::shared_ptr<engine::Texture> Decode(std::string_view bytes)
{
    const std::optional<engine::Image> image = engine::Image::FromPng(bytes);
    return image ? std::make_shared<engine::Texture>(*image) : nullptr;
}

// A photo's file ends with a second, small PNG, which other programs ignore. Prints show that one: a room can hold
// hundreds, and reading them whole would take seconds.

/// Where the small picture begins; 0 if there is none.
size_t FindSmall(std::string_view file)
{
    constexpr std::string_view kPngStart = "\x89PNG\r\n\x1a\n";
    // Searching from the end finds the last PNG signature. If 9000 bytes of photo precede the
    // small picture, the result is 9000. A lone photo has its only signature at 0, and a file
    // without one also gives 0.
    const size_t last = file.rfind(kPngStart);
    return last == file.npos ? 0 : last;
}

/// Does nothing if the photo is damaged.
void AddSmall(std::string& file)
{
    // To be called only on a file without a small picture, since it appends one without looking
    // for another.
    const std::optional<engine::Image> photo = engine::Image::FromPng(file);
    if (!photo)
        return;
    // A photo is never enlarged: one of 1600 by 900 pixels yields 266 by 150, while one that is
    // 100 high keeps its size. The width is multiplied before it is divided, so that integer
    // division loses only the final fraction.
    const int height = std::min(photo->Height(), kPrintHeight);
    const std::vector<char> small =
        photo->Resized(photo->Width() * height / photo->Height(), height).ToPng(engine::Image::Alpha::Drop);
    file.append(small.data(), small.size());
}

std::shared_ptr<engine::Texture> ReadLarge(const std::string& path)
{
    // Decoding starts at the first byte and so yields the full photo, not the small one behind it.
    const auto file = ReadPhotoFile(path);
    return file ? Decode(*file) : nullptr;
}

std::shared_ptr<engine::Texture> ReadSmall(const std::string& path)
{
    auto file = ReadPhotoFile(path);
    if (!file)
        return nullptr;
    if (FindSmall(*file) == 0) { // from an older version
        AddSmall(*file);
        // Still 0 if AddSmall could not decode the photo. Such a file is left as it is on disk.
        if (FindSmall(*file) != 0)
            engine::Files::WriteThrough(path, *file);
    }
    const auto small = Decode(std::string_view(*file).substr(FindSmall(*file)));
    // If the small picture is damaged, the full one in front of it serves instead.
    return small ? small : Decode(*file);
}

std::shared_ptr<Sprite> ConvertToSprite(std::shared_ptr<engine::Texture> photo)
{
    return std::make_shared<Sprite>(std::move(photo), kBottomCenter);
}

/// Names come from saved records. One that leads out of the folder has no photo.
std::string FindFile(const std::string& photoName, const PhotoFileInfoSO& kind)
{
    return photoName.find_first_of("/\\") == photoName.npos
               ? PhotoManager::GetFilePath(photoName, kind.SubDirectoryName)
               : "";
}

/// With the pivot and the pixel density of a photo, so that it can stand in for one.
std::shared_ptr<Sprite> LoadDefaultPhoto(const std::string& name, DirectoryName subDirectory)
{
    const auto* picture = dynamic_cast<Sprite*>(engine::Assets::Load(GetResourceFilePath(name, subDirectory)));
    if (!picture)
        return nullptr;
    return std::make_shared<Sprite>(picture->SharedTexture(), picture->SizeInPixels() / Sprite::kPixelsPerUnit,
                                    kBottomCenter);
}

bool HasFile(const PhotoFileInfoSO& kind, int index)
{
    std::error_code ignored; // an unreadable folder counts as empty: a photo cannot be written there either
    return std::filesystem::exists(
        PhotoManager::GetFilePath(kind.FileName + std::to_string(index), kind.SubDirectoryName), ignored);
}

bool HasFreeName(const Ref<PhotoFileInfoSO>& kind)
{
    for (int i = 0; kind && i < kind->MaxDifferentPhotoAmount; ++i)
        if (!HasFile(*kind, i))
            return true;
    // A null entry in the list counts as having a free name, so it does not trigger a clean-up.
    return !kind;
}

/// Photos are cleared up only at the start of a run: then the records know every print.
engine::PerRun<bool> isTidy;

} // namespace

void PhotoManager::Fields(engine::FieldVisitor& f) { f("photoFilesInfo", photoFilesInfo); }

void PhotoManager::Created()
{
    MonoSingleton::Created();
    // The flag is set even if nothing has to be cleared, so the check happens once per run. The
    // records are read only if some kind has files for its whole cycle.
    if (std::exchange(*isTidy, true) || std::ranges::all_of(photoFilesInfo, HasFreeName))
        return;
    UnusedPictures photos(DataManager::PHOTOS_ROOT_FOLDER_NAME);
    RecordFiles::ReadAll("Data", [&](std::string_view record) { photos.Keep(record); });
    // The last character tells numbered photos from others. The cast is needed because isdigit is
    // undefined for negative values, which a plain char can have.
    photos.Delete([](const std::string& name) { return !std::isdigit(static_cast<unsigned char>(name.back())); });
}

std::vector<std::string> PhotoManager::FindFaults() const
{
    std::vector<std::string> faults;
    for (const Ref<PhotoFileInfoSO>& kind : photoFilesInfo) {
        if (!kind)
            continue;
        const std::string picture = GetResourceFilePath(kind->FileName, kind->SubDirectoryName);
        if (kind->HasDefaultSprite && !engine::Assets::Exists(picture))
            faults.push_back("the default picture " + picture + " is missing");
        // FindKind searches for the stem anywhere in a name. With the stems Cam and BoothCam, the
        // name BoothCam3 would match both, and the order of the list would decide.
        for (const Ref<PhotoFileInfoSO>& other : photoFilesInfo)
            if (other && other != kind && kind->FileName.find(other->FileName) != std::string::npos)
                faults.push_back("the photo stem " + kind->FileName + " contains " + other->FileName);
    }
    return faults;
}

// Holders

void PhotoManager::AddPhotoAndInitializeHolder(IPhotoHolder& holder)
{
    const std::string photoName = holder.GetPhotoName();
    if (const auto entry = loadedPhotos.find(photoName); entry != loadedPhotos.end()) {
        entry->second.photoHolders.emplace_back(holder);
        // Without a sprite the read is still under way, and OnRead will serve this holder with the
        // others.
        if (entry->second.sprite)
            holder.ChangeSprite(entry->second.sprite);
        return;
    }
    const PhotoFileInfoSO* kind = FindKind(photoName);
    if (!kind)
        return;
    // The entry exists before the read starts, so a second holder joins it instead of reading the
    // file again. The holder that creates it also chooses the size that is read for all.
    loadedPhotos.emplace(photoName, PhotoHolders{nullptr, {engine::Ref(holder)}});
    const std::string path = FindFile(photoName, *kind);
    engine::Background::Do(
        path, [path, read = holder.ShowsLarge() ? ReadLarge : ReadSmall] { return read(path); },
        [self = Ref(this), photoName](std::shared_ptr<engine::Texture> photo) {
            // The manager may be gone by the time the read ends.
            if (self)
                self->OnRead(photoName, std::move(photo));
        });
}

engine::Task<std::shared_ptr<Sprite>> PhotoManager::LoadLarge(std::string photoName) const
{
    const PhotoFileInfoSO* kind = FindKind(photoName);
    if (!kind)
        co_return nullptr;
    // The outer optional tells whether the read has ended, the pointer inside whether it gave a
    // picture. The callback and the routine share the box, so it outlives whichever of them ends
    // first.
    const auto photo = std::make_shared<std::optional<std::shared_ptr<engine::Texture>>>(); // empty until it is read
    const std::string path = FindFile(photoName, *kind);
    engine::Background::Do(
        path, [path] { return ReadLarge(path); },
        [photo](std::shared_ptr<engine::Texture> read) { *photo = std::move(read); });
    co_await engine::Until([photo] { return photo->has_value(); });
    co_return **photo ? ConvertToSprite(**photo) : nullptr;
}

/// A name that was dropped and asked for again is read twice. The newer file comes last, and stays.
void PhotoManager::OnRead(const std::string& photoName, std::shared_ptr<engine::Texture> photo)
{
    const auto entry = loadedPhotos.find(photoName);
    if (entry == loadedPhotos.end())
        return; // its holders have gone
    std::shared_ptr<Sprite> sprite;
    if (photo) {
        sprite = ConvertToSprite(std::move(photo));
    } else {
        // A read is started only for a name whose kind was found, so the result is used without a
        // check.
        const PhotoFileInfoSO& kind = *FindKind(photoName);
        // A missing file is an ordinary case and falls back to the default picture quietly; only a
        // file that exists but gave no picture is reported.
        if (std::error_code ignored; std::filesystem::exists(GetFilePath(photoName, kind.SubDirectoryName), ignored))
            engine::LogWarning("The photo {} is damaged", photoName);
        sprite = LoadDefaultPhoto(kind.FileName, kind.SubDirectoryName);
    }
    if (!sprite) {
        // With the entry gone, the next holder of this name starts a new read.
        loadedPhotos.erase(entry);
        return;
    }
    entry->second.sprite = sprite;
    // The loop runs over a copy, because ChangeSprite is foreign code that may add or remove
    // holders. The null check covers those destroyed in the meantime.
    for (const Ref<IPhotoHolder>& holder : std::vector(entry->second.photoHolders))
        if (holder)
            holder->ChangeSprite(sprite);
}

void PhotoManager::RemovePhotoHolder(const std::string& photoName, const IPhotoHolder* holder)
{
    const auto entry = loadedPhotos.find(photoName);
    if (entry == loadedPhotos.end())
        return;
    auto& holders = entry->second.photoHolders;
    std::erase(holders, nullptr); // a holder that was never active is destroyed without a callback
    // Removes a single registration, so a holder that was added twice must be removed twice.
    if (const auto listed = std::ranges::find(holders, holder, &Ref<IPhotoHolder>::Get); listed != holders.end())
        holders.erase(listed);
    // This may happen while the read is still running; OnRead then finds no entry and drops the
    // picture.
    if (holders.empty())
        loadedPhotos.erase(entry);
}

void PhotoManager::DestroyItemsWithPhoto(const std::string& photoName)
{
    // The entry leaves the map before any holder is told. A destroyed holder may call
    // RemovePhotoHolder for the same name, which then finds nothing and cannot change the list
    // during the loop.
    const auto entry = loadedPhotos.extract(photoName);
    if (!entry)
        return;
    for (const Ref<IPhotoHolder>& holder : entry.mapped().photoHolders)
        if (holder)
            holder->DestroyObject();
}

const PhotoFileInfoSO* PhotoManager::FindKind(const std::string& photoName) const
{
    const PhotoFileInfoSO* kind = nullptr;
    // The search does not stop at the first match: the last matching kind in the list wins.
    for (const Ref<PhotoFileInfoSO>& candidate : photoFilesInfo)
        if (candidate && photoName.find(candidate->FileName) != std::string::npos)
            kind = candidate.Get();
    if (!kind)
        engine::LogInfo("Failed to find {} corresponding PhotoFileInfoSO in PhotoManager. Make sure photoFilesInfo "
                        "list contains all SO files!",
                        photoName);
    return kind;
}

// Files

std::string PhotoManager::GetFilePath(const std::string& photoName, DirectoryName subDirectory)
{
    return fmt::format("{}/{}{}", engine::Folders::Get().data, GetResourceFilePath(photoName, subDirectory),
                       FILE_EXTENSION);
}

bool PhotoManager::CreatePhotoFile(engine::Camera& captureCamera, const CapturePhotoSettingsSO& settings,
                                   const std::string& photoName, DirectoryName subDirectory)
{
    const engine::Texture target(settings.Width, settings.Height);
    {
        const CameraInSceneBounds moved(captureCamera, settings);
        captureCamera.RenderInto(target);
    }
    const std::vector<char> png = target.Read().ToPng(engine::Image::Alpha::Drop);
    std::string file(png.data(), png.size());
    // The small picture has to follow the full one, since ReadLarge decodes from the front and
    // FindSmall looks for the last signature.
    AddSmall(file);
    return WritePhotoFile(photoName, subDirectory, file);
}

std::string PhotoManager::FindNextName(const PhotoFileInfoSO& kind)
{
    const int cycle = kind.MaxDifferentPhotoAmount;
    // Starts at the saved index and wraps around: with a cycle of 3 and index 2 it tries 2, 0 and
    // 1. If all are taken, the search goes on with 3, 4 and so on. The saved index is not changed
    // here.
    for (int i = 0; i < cycle; ++i)
        if (const int index = (kind.GetCurrentIndex() + i) % cycle; !HasFile(kind, index))
            return kind.FileName + std::to_string(index);
    int further = cycle;
    while (HasFile(kind, further))
        ++further;
    return kind.FileName + std::to_string(further);
}

std::optional<std::string> PhotoManager::TakeNextPhoto(engine::Camera& captureCamera,
                                                       const CapturePhotoSettingsSO& settings,
                                                       const PhotoFileInfoSO& kind)
{
    std::string photoName = FindNextName(kind);
    if (!CreatePhotoFile(captureCamera, settings, photoName, kind.SubDirectoryName))
        return std::nullopt;
    // The index moves by one step whichever name was chosen. If it is 0 and files 0 and 1 exist,
    // the photo gets number 2 and the index becomes 1; the next search skips the taken names
    // again.
    kind.UpdateIndex();
    // A name without a file can still have holders, for instance prints that show the default
    // picture because their file is gone.
    DestroyItemsWithPhoto(photoName);
    return photoName;
}

bool PhotoManager::CopyPhotoFile(const PhotoFileInfoSO& kind, const std::string& copyPhotoName, bool preload)
{
    const auto bytes = ReadPhotoFile(GetFilePath(kind.FileName, kind.SubDirectoryName));
    if (!bytes)
        return true;
    if (!WritePhotoFile(copyPhotoName, kind.SubDirectoryName, *bytes))
        return false;
    // The sprite enters the cache before anyone asks for it, so the next holder gets it without a
    // background read. An entry made here has no holders, and stays until RemovePhotoHolder or
    // DestroyItemsWithPhoto is called for its name.
    if (auto photo = preload ? Decode(std::string_view(*bytes).substr(FindSmall(*bytes))) : nullptr)
        loadedPhotos[copyPhotoName].sprite = ConvertToSprite(std::move(photo));
    return true;
}

} // namespace VidorudIvode
