/*
 * Deletes an avatar's styling records and reads records shipped as assets.
 */
#include "game/core/records/DataManager.h"

#include "engine/reflection/Records.h"

namespace VidorudIvode {

void DataManager::DeleteAvatarStylingItemChanges(std::string_view avatarId)
{
    DeleteAllData(fmt::format("{}/{}", GLAM_CHANGES_ROOT_FOLDER, avatarId));
}

bool DataManager::ReadShipped(const std::string& path, const engine::Value& record)
{
    const auto document = engine::Document::View(engine::Assets::Bytes(path));
    if (document)
        engine::ReadValue(record, document->Root(), {});
    // False means no document was obtained, and the record was then left as it came in.
    return document != nullptr;
}

} // namespace VidorudIvode
