#pragma once

#include "engine/assets/Assets.h"
#include "engine/assets/Pack.h"
#include "engine/reflection/Document.h"

#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>

/// Adds one asset of a kind such as "template" or "skeleton" to the run. Throws if the JSON is invalid.
inline void OpenContent(const std::string& path, const std::string& kind, std::string_view json)
{
    const auto parsed = engine::Document::Parse(json);
    if (const auto* error = std::get_if<engine::ParseError>(&parsed))
        throw std::invalid_argument(path + ": " + error->message);
    engine::PackWriter writer;
    writer.Add(path, kind, std::get<engine::Document>(parsed).Bytes());
    std::string error;
    engine::Assets::Open(engine::Pack::FromBytes(writer.Bytes(), error));
}
