#pragma once

#include <array>
#include <string_view>

namespace VidorudIvode {

/// With which scenes the game begins, by number.
inline constexpr std::array<std::string_view, 2> kBuildScenes{"Kivorra_Intro", "MainMap"};

} // namespace VidorudIvode
