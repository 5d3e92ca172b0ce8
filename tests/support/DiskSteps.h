#pragma once

#include <functional>

/// While it exists, calls back after every file rename or deletion on any thread. Each is a point at which the game
/// could be killed.
class DiskSteps {
public:
    explicit DiskSteps(std::function<void()> afterEach);
    ~DiskSteps();
};
