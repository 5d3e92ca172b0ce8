/*
 * Groups assets by id and logs each group that has more than one member.
 */
#include "game/core/IdHolderSO.h"

#include "engine/core/Log.h"
#include "engine/reflection/Dictionary.h"

namespace VidorudIvode {

void IdHolderSO::ReportDuplicateIds(const std::vector<const IdHolderSO*>& assets)
{
    engine::Dictionary<std::string, std::vector<const IdHolderSO*>> byId;
    // Assets whose id is still empty form a group like any other, so two of them are reported as
    // duplicates. The same asset listed twice is reported as well, since pointers are not
    // compared.
    for (const IdHolderSO* asset : assets)
        if (asset)
            byId[asset->Id()].push_back(asset);

    const std::string separator(50, '-');
    for (const auto& [sharedId, group] : byId) {
        if (group.size() < 2)
            continue;
        engine::LogInfo("{}", separator);
        engine::LogError("{} duplicates with id [{}] found! Resolve with [Assign New Id] button", group.size(),
                         sharedId);
        for (const IdHolderSO* asset : group)
            engine::LogError("Duplicate: {}", asset->Name());
        engine::LogInfo("{}", separator);
    }
}

} // namespace VidorudIvode
