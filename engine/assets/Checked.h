#pragma once

#include <string>
#include <vector>

namespace engine {

/// For data assets and scene components with rules beyond their fields and references. The content
/// builder asks once everything is loaded; any answer stops the build.
class Checked {
public:
    virtual std::vector<std::string> FindFaults() const = 0;

protected:
    ~Checked() = default;
};

} // namespace engine
