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
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    if (!error)
        error = engine::Files::Write(path, bytes);
    if (error)
        engine::LogError("The photo {} cannot be written: {}", path, error.message());
    return !error;
}

enum class Resolution { Print, Full };

/// Pixels of a photo, and how many of them there are to a unit.
struct Decoded {
    std::shared_ptr<engine::Texture> texture; // null if the file is missing or damaged
    float pixelsPerUnit = Sprite::kPixelsPerUnit;

    std::shared_ptr<Sprite> MakeSprite() const
    {
        return texture ? std::make_shared<Sprite>(texture, kBottomCenter, pixelsPerUnit) : nullptr;
    }
};

/// For any thread, as opposed to making a sprite.
Decoded Decode(const std::string& bytes, Resolution resolution)
{
    const std::optional<engine::Image> image = engine::Image::FromPng(bytes);
    if (!image)
        return {};
    if (resolution == Resolution::Full || image->Height() <= kPrintHeight)
        return {std::make_shared<engine::Texture>(*image)};
    const engine::Image print = image->Resized(image->Width() * kPrintHeight / image->Height(), kPrintHeight);
    return {std::make_shared<engine::Texture>(print),
            Sprite::kPixelsPerUnit * kPrintHeight / static_cast<float>(image->Height())};
}

/// Names come from saved records. One that leads out of the folder has no photo.
std::string FindFile(const std::string& photoName, const PhotoFileInfoSO& kind)
{
    return photoName.find_first_of("/\\") == photoName.npos
               ? PhotoManager::GetFilePath(photoName, kind.SubDirectoryName)
               : "";
}

template <class Done>
void ReadInBackground(const std::string& path, Resolution resolution, Done done)
{
    engine::Background::Do(
        path,
        [path, resolution] {
            const auto bytes = ReadPhotoFile(path);
            return bytes ? Decode(*bytes, resolution) : Decoded();
        },
        std::move(done));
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
    return std::filesystem::exists(
        PhotoManager::GetFilePath(kind.FileName + std::to_string(index), kind.SubDirectoryName));
}

bool HasFreeName(const Ref<PhotoFileInfoSO>& kind)
{
    for (int i = 0; kind && i < kind->MaxDifferentPhotoAmount; ++i)
        if (!HasFile(*kind, i))
            return true;
    return !kind;
}

/// Photos are cleared up only at the start of a run: then the records know every print.
engine::PerRun<bool> isTidy;

} // namespace

void PhotoManager::Fields(engine::FieldVisitor& f) { f("photoFilesInfo", photoFilesInfo); }

void PhotoManager::Created()
{
    MonoSingleton::Created();
    if (std::exchange(*isTidy, true) || std::ranges::all_of(photoFilesInfo, HasFreeName))
        return;
    UnusedPictures photos(DataManager::PHOTOS_ROOT_FOLDER_NAME);
    RecordFiles::ReadAll("Data", [&](std::string_view record) { photos.Keep(record); });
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
        if (entry->second.sprite)
            holder.ChangeSprite(entry->second.sprite);
        return;
    }
    const PhotoFileInfoSO* kind = FindKind(photoName);
    if (!kind)
        return;
    loadedPhotos.emplace(photoName, PhotoHolders{nullptr, {engine::Ref(holder)}});
    ReadInBackground(FindFile(photoName, *kind), holder.ShowsLarge() ? Resolution::Full : Resolution::Print,
                     [self = Ref(this), photoName](const Decoded& photo) {
                         if (self)
                             self->OnRead(photoName, photo.MakeSprite());
                     });
}

engine::Task<std::shared_ptr<Sprite>> PhotoManager::LoadLarge(std::string photoName) const
{
    const PhotoFileInfoSO* kind = FindKind(photoName);
    if (!kind)
        co_return nullptr;
    const auto photo = std::make_shared<std::optional<Decoded>>();
    ReadInBackground(FindFile(photoName, *kind), Resolution::Full, [photo](const Decoded& read) { *photo = read; });
    co_await engine::Until([photo] { return photo->has_value(); });
    co_return (*photo)->MakeSprite();
}

/// A name that was dropped and asked for again is read twice. The newer file comes last, and stays.
void PhotoManager::OnRead(const std::string& photoName, std::shared_ptr<Sprite> sprite)
{
    const auto entry = loadedPhotos.find(photoName);
    if (entry == loadedPhotos.end())
        return; // its holders have gone
    if (!sprite) {
        const PhotoFileInfoSO& kind = *FindKind(photoName);
        if (std::filesystem::exists(GetFilePath(photoName, kind.SubDirectoryName)))
            engine::LogWarning("The photo {} is damaged", photoName);
        sprite = LoadDefaultPhoto(kind.FileName, kind.SubDirectoryName);
    }
    if (!sprite) {
        loadedPhotos.erase(entry);
        return;
    }
    entry->second.sprite = sprite;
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
    if (const auto listed = std::ranges::find(holders, holder, &Ref<IPhotoHolder>::Get); listed != holders.end())
        holders.erase(listed);
    if (holders.empty())
        loadedPhotos.erase(entry);
}

void PhotoManager::DestroyItemsWithPhoto(const std::string& photoName)
{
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
    return WritePhotoFile(photoName, subDirectory, {png.data(), png.size()});
}

std::string PhotoManager::FindNextName(const PhotoFileInfoSO& kind)
{
    const int cycle = kind.MaxDifferentPhotoAmount;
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
    kind.UpdateIndex();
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
    if (auto sprite = preload ? Decode(*bytes, Resolution::Print).MakeSprite() : nullptr)
        loadedPhotos[copyPhotoName].sprite = std::move(sprite);
    return true;
}

} // namespace VidorudIvode
