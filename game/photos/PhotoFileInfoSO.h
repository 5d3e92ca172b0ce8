#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Enum.h"

#include <string>

namespace VidorudIvode {

/// A subfolder of "Photos", named like the enumerator. None is "Photos" itself.
ENGINE_ENUM(DirectoryName, None = 0, Other = 1, ZudUveRavazo = 2, DiziVediru = 3, DizerovEzav = 4)

/// A kind of photo: its folder, its default picture and the cycle of names that all its users share.
class PhotoFileInfoSO final : public engine::Asset {
public:
    int GetCurrentIndex() const;
    /// Advances the index; it wraps at MaxDifferentPhotoAmount.
    void UpdateIndex() const;
    /// The name of the next photo: the stem followed by the current index.
    std::string CurrentPhotoName() const;

    std::string FileName; // stem of the names, key of the index, and name of the default picture
    DirectoryName SubDirectoryName = DirectoryName::None;
    int MaxDifferentPhotoAmount = 1;
    bool HasDefaultSprite = true; // only the content builder reads it

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace VidorudIvode
