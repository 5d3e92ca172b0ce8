#pragma once

#include <string_view>

/// An animation's clips are named by its base name and one of these suffixes.
namespace VidorudIvode::ClipNames {

inline constexpr const char* kStart = "_start"; // once, before the loop
inline constexpr const char* kLoop = "_loop";
inline constexpr const char* kEnd = "_end";   // once, when stopped with its ending
inline constexpr const char* kFull = "_full"; // the whole of an animation that does not loop
inline constexpr std::string_view kNone = "<None>";

inline bool Contains(std::string_view name, std::string_view part) { return name.find(part) != name.npos; }

} // namespace VidorudIvode::ClipNames
