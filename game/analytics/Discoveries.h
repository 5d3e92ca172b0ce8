#pragma once

#include <string>

namespace RuvuDiverAnalytics {

// The events of set pieces: "Player Behavior" in the current area.

/// "Secrets", once per install.
void ReportSecret(std::string statName);
/// "Interactions", once per install.
void ReportFirstUse(std::string statName);
/// "Interactions", for the first use and every fifth up to the 25th.
void ReportRepeatedUse(std::string statName);
/// "Interactions", at most 25 times.
void ReportLimitedUse(std::string statName);

} // namespace RuvuDiverAnalytics
