#pragma once

namespace VidorudIvode {

/// A stopwatch for profiling. It reads real time, so game logic must not depend on it.
class ElapsedTime {
public:
    static void StartTime();
    static void EndTime(); // logs the time since StartTime and adds it to the sum
    static void Reset();
};

} // namespace VidorudIvode
