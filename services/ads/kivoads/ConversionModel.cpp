/*
 * Reads a conversion record from JSON and writes it back as indented text. The Fields methods name
 * the keys for FromJson; ToString lays out the outer object itself and leaves only the values and
 * levels to ToJson.
 */
#include "services/ads/kivoads/ConversionModel.h"

#include "engine/reflection/Records.h"

#include <fmt/format.h>

using engine::ToJson;

namespace Kivorra {

void ConversionLevel::Fields(engine::FieldVisitor& f)
{
    f("keyword", keyword);
    f("link", link);
}

void ConversionModel::Fields(engine::FieldVisitor& f)
{
    f("name", name);
    f("keyword", keyword);
    f({"adType", "ad_type"}, adType);
    f("levels", levels);
}

std::optional<ConversionModel> ConversionModel::FromJson(std::string_view json)
{
    ConversionModel model;
    return engine::FromJson(json, model) ? std::optional(std::move(model)) : std::nullopt;
}

std::string ConversionModel::ToString() const
{
    std::string rows;
    // One level goes on each line, with the comma written before every row but the first.
    for (const ConversionLevel& level : levels)
        rows += (rows.empty() ? "\n    " : ",\n    ") + ToJson(level);
    return fmt::format("{{\n  \"name\": {},\n  \"keyword\": {},\n  \"ad_type\": {},\n  \"levels\": [{}\n  ]\n}}",
                       ToJson(name), ToJson(keyword), ToJson(adType), rows);
}

} // namespace Kivorra
