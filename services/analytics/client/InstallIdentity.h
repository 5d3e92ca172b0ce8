#pragma once

#include <cstdint>
#include <string>

namespace Kivorra::RuvuDiverPackage {

/// The values by which analytics know one install. Each is made on first use and stored.
class InstallIdentity {
public:
    /// Call at every launch: a first run notes that the install time is to come from the server.
    static void Init();

    static int64_t UserID();
    /// In [0, 1]: this install sends the events whose rule's share is at least that.
    static double UserPercentage();
    static std::string UserPercentageString();
    static void SetUserEventsPercentage(double percentage);

    /// In milliseconds: the time of the first configuration that this install got, else its first launch.
    static std::string InstallTimestamp(int64_t configTimestamp);
};

} // namespace Kivorra::RuvuDiverPackage
