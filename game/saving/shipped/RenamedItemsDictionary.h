#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Dictionary.h"

#include <optional>
#include <string>

namespace VidorudIvode {

/// Maps old template names found in saves to their current names.
class RenamedItemsDictionary final : public engine::Asset {
public:
    void Fields(engine::FieldVisitor& f) override;
    std::optional<std::string> GetNewPrefabName(const std::string& oldName) const;

private:
    engine::Dictionary<std::string, std::string> renamedItems;
};

class SavingSystemManager {
public:
    static std::optional<std::string> TryGetUpdatedPrefabName(const std::string& prefabName);
};

} // namespace VidorudIvode
