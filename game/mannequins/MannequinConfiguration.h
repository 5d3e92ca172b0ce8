#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Enum.h"

#include <string>
#include <vector>

namespace VidorudIvode {

ENGINE_ENUM(MannequinType, FullBody = 0, Head = 1, LongNeck = 2, Mid = 3, Moving = 4, Short = 5)

struct MannequinTypeConfig {
    MannequinType Type = MannequinType::FullBody;
    std::string SkinName;                     // in the skeleton's data
    std::vector<std::string> attachmentNames; // slots whose sprites come from the Clothes bundle

    void Fields(engine::FieldVisitor& f);
};

/// The body of each type of mannequin.
class MannequinConfiguration final : public engine::Asset {
public:
    /// Logs an error and returns null for a type that is not listed.
    const MannequinTypeConfig* GetConfiguration(MannequinType type) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<MannequinTypeConfig> mannequinConfigs;
};

} // namespace VidorudIvode
