#pragma once

namespace engine {

/// What the log prints to stderr. Log::OnLine is raised for information in any case.
class LogOutput {
public:
    /// Prints information too, not only warnings and errors.
    static void SetVerbose(bool on);
};

} // namespace engine
