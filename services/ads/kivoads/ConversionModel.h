#pragma once

#include "engine/scene/Forward.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Kivorra {

struct ConversionLevel {
    std::string keyword;
    std::string link;

    bool operator==(const ConversionLevel&) const = default;
    void Fields(engine::FieldVisitor& f);
};

/// A record of the native ad library. The game only passes it on.
struct ConversionModel {
    std::string name;
    std::string keyword;
    std::string adType;
    std::vector<ConversionLevel> levels;

    /// Nullopt if the text is not a JSON object.
    static std::optional<ConversionModel> FromJson(std::string_view json);
    std::string ToString() const; // the same JSON, indented

    bool operator==(const ConversionModel&) const = default;
    void Fields(engine::FieldVisitor& f);
};

} // namespace Kivorra
