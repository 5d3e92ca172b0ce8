#pragma once

#include "game/devtools/CheatControls.h"

#include <string>

// The controls of the gift station.
namespace VidorudIvode {

class CheatSkipRewardTimer final : public CheatButton {
public:
    void OnButtonClick() override;
};

class CheatUnlimitedShots final : public CheatFlagToggle {
    bool& Flag() const override;
};

/// Forces every gift to be the default list's at the typed position, from 1.
class CheatSpawnGiftOrder final : public CheatControl {
public:
    /// Text that is not an integer clears the order.
    void OnEndEdit(const std::string& text);
    void Clear();
    void Draw() override;

private:
    std::string inputField = "-";
};

} // namespace VidorudIvode
