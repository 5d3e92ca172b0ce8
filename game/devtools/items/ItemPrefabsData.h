#pragma once

#include "engine/assets/Asset.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

/// The names of all item templates. The content builder writes it.
class ItemPrefabsData final : public engine::Asset {
public:
    /// A random name that contains the text, or whose id ("I_12_0") occurs in the text. Ignores case.
    std::optional<std::string> GetPrefabName(const std::string& text) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<std::string> itemPrefabData;
};

} // namespace VidorudIvode
