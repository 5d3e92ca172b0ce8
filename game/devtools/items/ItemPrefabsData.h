#pragma once

#include "engine/assets/Asset.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

/// The names of all item templates. The content builder writes it.
class ItemPrefabsData final : public engine::Asset {
public:
    /// A random one of the names that contain the text, or an id ("I_12_0") that stands in it. Ignores letter case.
    std::optional<std::string> GetPrefabName(const std::string& text) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<std::string> itemPrefabData;
};

} // namespace VidorudIvode
