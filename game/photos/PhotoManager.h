#pragma once

#include "engine/assets/Checked.h"
#include "engine/time/Routine.h"
#include "game/core/MonoSingleton.h"
#include "game/photos/IPhotoHolder.h"
#include "game/photos/PhotoFileInfoSO.h"

#include <map>
#include <optional>

namespace engine {
class Camera;
class Texture;
} // namespace engine

namespace VidorudIvode {

class CapturePhotoSettingsSO;

/// The photo store: writes camera views to PNG files, and shares one decoded sprite among all holders of a name. It has
/// the resolution of a print: a room may hold hundreds.
class PhotoManager final : public MonoSingleton<PhotoManager>, public engine::Checked {
public:
    static constexpr std::string_view FILE_EXTENSION = ".png";

    /// Gives the holder its photo, or else the kind's default picture. A photo that is not yet in memory is read in the
    /// background, and arrives in a later frame. Holders of a name without either are not registered.
    void AddPhotoAndInitializeHolder(IPhotoHolder& holder);
    void RemovePhotoHolder(const std::string& photoName, const IPhotoHolder* holder);
    /// The photo in full resolution, read in the background for the caller alone. Null if it has no sound file.
    engine::Task<std::shared_ptr<engine::Sprite>> LoadLarge(std::string photoName) const;
    /// To be called whenever a name is reused, so that no stale picture stays in the scene or in the cache.
    void DestroyItemsWithPhoto(const std::string& photoName);

    /// Leaves the cache alone. False, with a logged error, if the file cannot be written.
    static bool CreatePhotoFile(engine::Camera& captureCamera, const CapturePhotoSettingsSO& settings,
                                const std::string& photoName, DirectoryName subDirectory);
    /// The kind's next name without a file. Once all have one, names beyond the cycle follow, so that no photo is lost;
    /// the next run frees the names of those that are gone.
    static std::string FindNextName(const PhotoFileInfoSO& kind);
    /// Takes the kind's next photo and returns its name.
    /// If the file cannot be written, nothing changes.
    std::optional<std::string> TakeNextPhoto(engine::Camera& captureCamera, const CapturePhotoSettingsSO& settings,
                                             const PhotoFileInfoSO& kind);
    /// Copies the file that is named by the kind's stem alone. False if the copy cannot be written;
    /// a missing original is no failure, and copies nothing.
    bool CopyPhotoFile(const PhotoFileInfoSO& kind, const std::string& copyPhotoName, bool preload);

    static std::string GetFilePath(const std::string& photoName, DirectoryName subDirectory);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    std::vector<std::string> FindFaults() const override;

private:
    struct PhotoHolders {
        std::shared_ptr<engine::Sprite> sprite;              // null while it is being read
        std::vector<engine::Ref<IPhotoHolder>> photoHolders; // listed once for each registration
    };

    const PhotoFileInfoSO* FindKind(const std::string& photoName) const;
    void OnRead(const std::string& photoName, std::shared_ptr<engine::Texture> photo);

    std::vector<engine::Ref<PhotoFileInfoSO>> photoFilesInfo;
    std::map<std::string, PhotoHolders> loadedPhotos;
};

} // namespace VidorudIvode
