#pragma once

#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/DressUpItemData.h"

#include <string>
#include <vector>

/// The ids of all items of an outfit, body and face included.
inline std::vector<std::string> WornBy(const VidorudIvode::AttachmentsHandler& outfit)
{
    std::vector<std::string> ids;
    for (const VidorudIvode::DressUpItemData& record : outfit.GetItems())
        ids.push_back(record.itemID);
    return ids;
}
