#pragma once

#include <string>

namespace VidorudIvode {

/// Reports the first use and every fifth, up to the 25th.
void TrackFoodInteraction(const std::string& statName);

} // namespace VidorudIvode
