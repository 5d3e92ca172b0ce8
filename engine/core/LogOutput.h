#pragma once

namespace engine {

/// What the log prints to stderr. Log::OnLine reports every line.
class LogOutput {
public:
    /// Prints information too, not only warnings and errors.
    static void SetVerbose(bool on);
};

} // namespace engine
