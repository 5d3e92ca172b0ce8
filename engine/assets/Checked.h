#pragma once

#include <string>
#include <vector>

namespace engine {

/// Custom validation for data assets and scene components. The content builder calls FindFaults once everything is
/// loaded; any fault fails the build.
class Checked {
public:
    virtual std::vector<std::string> FindFaults() const = 0;

protected:
    ~Checked() = default;
};

} // namespace engine
