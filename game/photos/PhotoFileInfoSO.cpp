/*
 * Keeps the running number of a photo kind in the saved data under its stem, so it outlasts the
 * asset in memory, and builds the current name from it.
 */
#include "game/photos/PhotoFileInfoSO.h"

#include "engine/reflection/Fields.h"
#include "services/base/SavedData.h"

using Kivorra::SavedData;

namespace VidorudIvode {

void PhotoFileInfoSO::Fields(engine::FieldVisitor& f)
{
    f("FileName", FileName);
    f("SubDirectoryName", SubDirectoryName);
    f("MaxDifferentPhotoAmount", MaxDifferentPhotoAmount);
    f("HasDefaultSprite", HasDefaultSprite);
}

int PhotoFileInfoSO::GetCurrentIndex() const { return SavedData::GetInt(FileName); }

void PhotoFileInfoSO::UpdateIndex() const
{
    const int index = GetCurrentIndex();
    // With an amount of 3 the index runs 0, 1, 2, 0.
    SavedData::SetInt(FileName, index < MaxDifferentPhotoAmount - 1 ? index + 1 : 0);
}

std::string PhotoFileInfoSO::CurrentPhotoName() const { return FileName + std::to_string(GetCurrentIndex()); }

} // namespace VidorudIvode
