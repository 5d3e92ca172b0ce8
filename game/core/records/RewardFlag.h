#pragma once

#include <string>
#include <utility>

namespace VidorudIvode {

/// Marks a one-time reward as given. The flag reaches the disk with the room that holds the reward,
/// so a game that is killed in between neither loses nor doubles it.
class RewardFlag {
public:
    explicit RewardFlag(std::string savedDataKey) : key(std::move(savedDataKey)) {}

    bool IsSet() const;
    void Set() const;

private:
    std::string key;
};

} // namespace VidorudIvode
