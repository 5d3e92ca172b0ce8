#pragma once

namespace engine {

/// What the log prints, whoever listens to it.
class LogOutput {
public:
    /// Prints information too, not only warnings and errors.
    static void SetVerbose(bool on);
};

} // namespace engine
