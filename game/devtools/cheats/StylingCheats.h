#pragma once

#include "engine/core/PerRun.h"
#include "game/devtools/CheatControls.h"

// Developer switches of the dress-up screen and the glam studio.
namespace VidorudIvode {

/// Offers every catalogue item, found or not. Has no control.
struct CheatShowAllStylingItems {
    static inline engine::PerRun<bool> showAllItems;
};

/// Offers the category's palettes in place of an item's own list.
class CheatShowAllStylingPalettes final : public CheatFlagToggle {
public:
    static inline engine::PerRun<bool> ShowAllPalettes;

private:
    bool& Flag() const override { return *ShowAllPalettes; }
};

/// Labels each cell with its item's name.
class CheatShowNames final : public CheatFlagToggle {
public:
    static inline engine::PerRun<bool> ShowNames;
    static void EnableCheat() { *ShowNames = true; }

private:
    bool& Flag() const override { return *ShowNames; }
};

/// Silences the robots of the glam studio.
class CheatDisableGlamRobotSounds final : public CheatFlagToggle {
public:
    static inline engine::PerRun<bool> IsGlamRobotSoundsDisabled;

private:
    bool& Flag() const override { return *IsGlamRobotSoundsDisabled; }
};

} // namespace VidorudIvode
