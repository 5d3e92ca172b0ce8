#pragma once

#include <array>
#include <string>
#include <string_view>

namespace content {

inline constexpr std::array<std::string_view, 2> kRecolouredSeasons{"Winter", "Autumn"};

/// An SVG whose grass and leaves have the colours of the season: snow in winter, yellow and red in autumn. It knows
/// the greens of our day pictures and the dark teals that stand for them at night. Winter hides the class "blossoms".
std::string InSeason(std::string svg, std::string_view season);

} // namespace content
