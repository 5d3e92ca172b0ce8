#pragma once

#include <optional>

namespace VidorudIvode {

/// When to save in passing, so that a killed game loses little: some time after a touch, once everything is let go.
class PassingSaveTimer {
public:
    /// Ask in every frame. `delay` is in seconds.
    bool IsDue(float delay = 60);
    /// Call when the window loses the focus: what was touched is due in the next frame, when it has been let go.
    void Hurry();
    void Reset() { due.reset(); }

private:
    std::optional<double> due; // once something has been touched
};

} // namespace VidorudIvode
