/*
 * Maps a mannequin type to the skin and slot names of its body, from a list held in an asset.
 */
#include "game/mannequins/MannequinConfiguration.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"

#include <algorithm>

namespace VidorudIvode {

void MannequinTypeConfig::Fields(engine::FieldVisitor& f)
{
    f("Type", Type);
    f("SkinName", SkinName);
    f("attachmentNames", attachmentNames);
}

void MannequinConfiguration::Fields(engine::FieldVisitor& f) { f("mannequinConfigs", mannequinConfigs); }

const MannequinTypeConfig* MannequinConfiguration::GetConfiguration(MannequinType type) const
{
    const auto found = std::ranges::find(mannequinConfigs, type, &MannequinTypeConfig::Type);
    // The pointer leads into the list itself, and of two entries for one type the first wins.
    if (found != mannequinConfigs.end())
        return &*found;
    engine::LogError("No configuration found for mannequin type: {}", engine::NameOf(type));
    return nullptr;
}

} // namespace VidorudIvode
