#pragma once

#include <functional>

/// While it lives, tells of every file that is put in place or taken away, on whatever thread: at
/// each of these moments a game may be killed.
class DiskSteps {
public:
    explicit DiskSteps(std::function<void()> afterEach);
    ~DiskSteps();
};
