#pragma once

namespace VidorudIvode {

/// A developer's stopwatch. It tells real time, also within a frame, so nothing in the game may hang on it.
class ElapsedTime {
public:
    static void StartTime();
    static void EndTime(); // writes to the log; each counts from the same start, and adds to the sum
    static void Reset();
};

} // namespace VidorudIvode
