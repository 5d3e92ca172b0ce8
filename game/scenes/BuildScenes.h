#pragma once

#include <array>
#include <string_view>

namespace VidorudIvode {

/// The start-up scenes, in order.
inline constexpr std::array<std::string_view, 2> kBuildScenes{"Kivorra_Intro", "MainMap"};

} // namespace VidorudIvode
