#pragma once

namespace Kivorra {

/// Frames per second, for those who want to hear of them: nobody does.
class FPSTrackerController {
public:
    static void Init() {}
    static void Update() {}
};

} // namespace Kivorra
